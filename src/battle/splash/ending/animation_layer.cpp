#include "battle/splash/ending/animation_layer.h"

#include "battle/splash/ending/balloon_behaviour.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(AnimationLayer,
    child<&T::winningQ>("QWinning"), child<&T::loosingQ>("QLosing"),
    child<&T::imageWinningQ>("winnerPicture"), child<&T::imageLosingQ>("loserPicture"))
DESCRIBE(GardenStage, property<&T::upright, &T::wide>())

void AnimationLayer::OnStarted() {
    winningQ->SetAnimation("SmirkCarryWinJumpMirMOT").completed.Add(*this, [this] { Dance(); });

    loosingQ->SetAnimation("ShuffleEntryAnimation");
    loosingQ->AddAnimation("Shuffle2LoopDodge").ended.Add(*this, [this] {
        bus->Publish(EndScreenSignals::cmd_EnableThrowing);
    });
    loosingQ->AddAnimation("LoopDodge", Plays::InALoop);
}

void AnimationLayer::Dance() {
    winningQ->node->scale.x *= -1;
    winningQ->SetAnimation("SmirkCarry2LoopHappyEntryMOT");
    winningQ->AddAnimation("SmirkDanceCycle", Plays::InALoop);
}

void AnimationLayer::BalloonHit() {
    loosingQ->SetAnimation("Balloonhit");
    loosingQ->AddAnimation("LoopDodge", Plays::InALoop);
}

void GardenStage::PlaceChildren(Axis) {
    const Vec2 room = node->RealSize();
    Node& stage = *node->Children().front();
    stage.size = room.x > room.y ? wide : upright;
    stage.scale = Evenly(std::min(room.x / stage.size.x, room.y / stage.size.y));
}

}  // namespace Kelmo::App::SplashBattle
