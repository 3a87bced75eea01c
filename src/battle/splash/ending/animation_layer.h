// Winner and loser in their raincoats, each with its player's face.
#pragma once

#include "engine/skeleton/skeleton_graphic.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::SplashBattle {

class AnimationLayer : public BehaviourV2 {
    DESCRIBED
public:
    void BalloonHit();

    Ref<ContentImage> imageWinningQ, imageLosingQ;

private:
    void OnStarted() override;
    void Dance();

    Ref<SkeletonGraphic> winningQ, loosingQ;
};

// Makes its only child as large as fits: tall on a screen that stands upright, and wide on others.
class GardenStage : public Component {
    DESCRIBED
    void PlaceChildren(Axis) override;

    Vec2 upright, wide;
};

}  // namespace Kelmo::App::SplashBattle
