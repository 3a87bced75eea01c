// What any skeleton of a boss can do: act, be tickled, and speak.
#pragma once

#include "cardmission/models/boss_model.h"
#include "core/behaviour_v2.h"
#include "engine/scene/pointer.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Kelmo::App::CardMission {

// Both leave out what the skeleton does not have, and give null then.
Playback* SetIfPresent(SkeletonGraphic&, EBossAnimation, Plays = Plays::Once);
Playback* QueueIfPresent(SkeletonGraphic&, EBossAnimation, Plays = Plays::Once, float delay = 0);

void ActThenIdle(SkeletonGraphic&, EBossAnimation);

class BossPoke : public Component, public PressHandler {
    DESCRIBED
    void OnPointerDown(Pointer&) override { SetIfPresent(View(), EBossAnimation::Poke); }
    void OnPointerUp(Pointer&) override { QueueIfPresent(View(), EBossAnimation::Idle, Plays::InALoop); }
    SkeletonGraphic& View() const { return *node->Get<SkeletonGraphic>(); }
};

// Plays the parts of its voice that its animations ask for.
class BossSoundEvent : public BehaviourV2 {
    DESCRIBED
public:
    Ref<BossModel> model;

private:
    void OnStarted() override;

    Ref<SkeletonGraphic> view;  // that of its own node, unless told otherwise
};

}  // namespace Kelmo::App::CardMission
