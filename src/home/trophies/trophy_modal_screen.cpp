#include "home/trophies/trophy_modal_screen.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

DESCRIBE(TrophySignificanceComponent, inject<&T::skin_set>(), child<&T::txtTrophySignifiance>("label"))
DESCRIBE(TrophyModalScreen,
    child<&T::txtTrophyName>("name"), child<&T::txtDescription>("description"),
    child<&T::trophySignifianceComponent>("rarity"), child<&T::trophyContentImage>("figure"),
    child<&T::progressBar>("progress"), child<&T::trophyReward>("pouch"), child<&T::questionMarkLabel>("unknown"))

void TrophySignificanceComponent::ApplyModel(const TrophyModel& trophy) {
    const Ref<SkinModel> skin = skin_set->NameToSkin(trophy.significance_skin_code);
    txtTrophySignifiance->text = trophy.significance;
    txtTrophySignifiance->color = skin->button_text;
    node->Get<Picture>()->color = skin->button;
}

void TrophyModalScreen::ApplyModel(const TrophyModel& trophy) {
    const Vec2 pouch = trophyReward->node->position;
    trophyContentImage->ApplyModel(trophy.image_url);
    trophyContentImage->SetColor(trophy.achieved ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0.2f});
    trophyContentImage->node->position = trophy.achieved ? picturePosition : Vec2{-pouch.x, pouch.y};
    trophyContentImage->node->rotation = {0, 0, trophy.achieved ? 0 : 20.0f};
    for (Node* part : {trophyReward->node, progressBar->node, questionMarkLabel.Get()})
        part->SetActive(!trophy.achieved);

    txtTrophyName->text = trophy.title;
    txtDescription->text = trophy.description;
    trophySignifianceComponent->ApplyModel(trophy);
    progressBar->ApplyModel({.progress = trophy.achievement_progress / 100}, ESkinColor::SecondaryDark,
                            ESkinColor::Light);
    trophyReward->ApplyModel(trophy.reward_coins);
}

}  // namespace Kelmo
