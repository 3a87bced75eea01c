// For tests and measurements: a child with a steady hand on the slingshot.
#pragma once

#include "minigames/catapult/game/aiming.h"
#include "minigames/catapult/game/targets.h"
#include "minigames/hosting/test_games.h"

namespace Kelmo::Catapult {

struct CatapultApp : GamesApp {
    using GamesApp::GamesApp;

    std::vector<Ref<CatapultTarget>> Targets() { return Find("attempt")->GetAllBelow<CatapultTarget>(); }

    // To that place of the screen, from its lower left corner.
    void Pull(Vec2 share) {
        if (!stage.pointers.First().isDown) {
            stage.pointers.Press(0, stage.Root().rect.PointAt({0.5f, 0.21f}));
            Step();
        }
        stage.pointers.Move(0, finger = stage.Root().rect.PointAt(share));
        Step();
    }

    void LetGo() {
        stage.pointers.Release(0, finger);
        Step();
    }

    // Where the beam passes the front of the targets.
    Vec3 BeamAt(float distance) {
        const Node& eye = *Find("CansCamera")->Parent();
        const Transform toDisplay = eye.ToStage().Inverse();
        Vec3 before = toDisplay * Find("CansCamera")->StagePosition();
        for (const Ref<CatapultAimSphere>& dot : Find("catapult_player")->GetAllBelow<CatapultAimSphere>()) {
            const Vec3 place = toDisplay * dot->node->StagePosition();
            if (place.z >= distance) return Between(before, place, (distance - before.z) / (place.z - before.z));
            before = place;
        }
        return before;
    }

    // Corrects the pull until the beam points there.
    void AimAt(const CatapultTarget& target) {
        const Transform toDisplay = Find("CansCamera")->Parent()->ToStage().Inverse();
        const Collider& collider = *target.node->Get<Collider>();
        Vec2 pull{0.5f, 0.17f};
        for (int tries = 0; tries < 20; ++tries) {
            Pull(pull);
            const Vec3 goal = toDisplay * (target.node->ToStage() * collider.centre) - Vec3{0, 0, 0.4f};
            pull = pull + (BeamAt(goal.z) - goal).Flat() * Vec2{0.05f, 0.05f};
        }
    }

    // At the nearest such answer; panels travel to the left until the ball flies.
    void Shoot(bool isRight) {
        const Node& display = *Find("CansCamera")->Parent();
        const bool travels = display.name == "catapult_panels";
        const auto offCentre = [&](const Ref<CatapultTarget>& target) {
            const float x = (display.ToStage().Inverse() * target->node->StagePosition()).x;
            return bool(target->GetCorrectTarget()) == isRight ? std::abs(x - (travels ? 1 : 0)) : INFINITY;
        };
        AimAt(*std::ranges::min(Targets(), {}, offCentre));
        LetGo();
        Until([this] { return !Question(); }, 60);
    }
};

}  // namespace Kelmo::Catapult
