#include "junior/combination/combination_views.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(CombinationGameLabel)
DESCRIBE(IngredientAmountVisual, child<&T::amount>(), child<&T::picture>())
DESCRIBE(IngredientSilhouette, child<&T::picture>())

void CombinationGameLabel::ApplyLabel(const std::string& text) {
    if (text.empty()) return DisableLabel();
    node->GetBelow<Text>()->text = text;
    node->SetActive(true);
}

void IngredientAmountVisual::ApplyVisual(const IngredientAmountModel& entry, const CombinationGameModel& game) {
    amount->text = std::to_string(entry.amount);
    const Ref<IngredientModel> ingredient = game.FindIngredient(entry.ingredient_id);
    picture->sprite = ingredient ? ingredient->Image : nullptr;
    picture->node->SetActive(entry.show_ingredient && picture->sprite);
}

void IngredientSilhouette::ChangeToSprite(const Ref<Sprite>& sprite) {
    ShowSprite(*picture, sprite);
    picture->node->SetActive(true);
    picture->node->scale = {1.5f, 1.5f, 1};
    Animate().Append(To<&Node::scale>(*picture->node, {1, 1, 1}, 0.25f, ease::OutBack));
}

}  // namespace Kelmo::Junior
