// The small parts of an order and of the shelf.
#pragma once

#include "engine/text/text.h"
#include "junior/combination/combination_game_model.h"

namespace Kelmo::Junior {

class CombinationGameLabel : public Component {
    DESCRIBED
public:
    void ApplyLabel(const std::string&);  // an empty text hides it
    void DisableLabel() { node->SetActive(false); }
};

// How many are ordered, and of what.
class IngredientAmountVisual : public Component {
    DESCRIBED
public:
    void ApplyVisual(const IngredientAmountModel&, const CombinationGameModel&);

private:
    Ref<Text> amount;
    Ref<Picture> picture;
};

// The place for one unit of an order.
class IngredientSilhouette : public Component {
    DESCRIBED
public:
    void ChangeToSprite(const Ref<Sprite>&);

private:
    Ref<Picture> picture;
};

}  // namespace Kelmo::Junior
