// Shows what a right answer has earned where the finger was, and then hands the result to the room.
#pragma once

#include "battle/live/room/player_models.h"
#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/text/text.h"

namespace Kelmo::App::LiveBattle {

class XPCloud : public BehaviourV2 {
    DESCRIBED
public:
    void StartShowingXP(const Ref<PlayerUpdateModel>&);

private:
    void OnDisabled() override;
    void MoveToFinger();

    Ref<Text> standardPoints, bonusPoints;
    Ref<Animator> cloud;
    Ref<Sequence> sequence;
};

}  // namespace Kelmo::App::LiveBattle
