#include "mission/screens/freeze_gun.h"
#include "core/signals/game_signals.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(FreezeGun,
    on<&T::Freeze>(GameSignals::cmd_freeze_gun_freeze),
    on<&T::Unfreeze>(GameSignals::cmd_freeze_gun_unfreeze),
    on<&T::SetColor>(GameSignals::cmd_freeze_gun_set_color),
    on<&T::IgnoreSecondTap>(GameSignals::cmd_lane_chooser_next))

void FreezeGun::AfterAwake() {
    constexpr float reach = 360;
    blocker = node->Get<Graphic>();
    Unfreeze();
    secondTap = node->AddChild("secondTap");
    secondTap->size = {reach, reach};
    secondTap->SetActive(false);
    secondTap->Add<Graphic>();
    tappedAt = node->stage.pointers.First().pressedAt;  // on what has opened the mission
    if (tappedAt != Vec2{}) IgnoreSecondTap();
}

void FreezeGun::OnUpdate(float) {
    secondsLeft -= node->stage.clock.realSeconds;
    if (secondsLeft <= 0) secondTap->SetActive(false);
    for (const Pointer& pointer : node->stage.pointers.All()) {
        if (!pointer.wentDown || pointer.over == secondTap) continue;
        tappedAt = pointer.position;
        if (!IsOnQuestion(pointer.over)) IgnoreSecondTap();
    }
}

// It lies below this node. Above are panels, and above the whole mission message boxes and films that fill the screen.
bool FreezeGun::IsOnQuestion(const Ref<Node>& touched) const {
    const Node* part = touched.Get();
    while (part && part->Parent() != node->Parent()) part = part->Parent();
    return part && part->Order() < node->Order();
}

void FreezeGun::IgnoreSecondTap() {
    constexpr double secondsBetweenTaps = 1.5;
    secondsLeft = secondsBetweenTaps;
    secondTap->SetActive(true);
    secondTap->SetStagePosition({tappedAt.x, tappedAt.y, 0});
}

}  // namespace Kelmo::App::Mission
