// A place on the board, which shows whatever card lies there with the view for its kind.
#pragma once

#include "cardmission/cards/card_view.h"
#include "core/builders/laizy_component.h"

namespace Kelmo::App::CardMission {

class CardProxy : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseCardModel>&);
    Sequence& ShowSpace(bool show, bool animated);

    Ref<ICardUI> currentCard;
    bool isBeingPlayed = false;  // on the board itself, whose other cards wait meanwhile

private:
    void AfterAwake() override { preferredSize = node->preferred; }

    LaizyComponent missionCard, bossCard, chanceCard, runnerCard;
    Vec2 preferredSize;
};

}  // namespace Kelmo::App::CardMission
