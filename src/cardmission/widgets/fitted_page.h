// Screens that are one picture rather than a list. They are laid out twice, for 1080 x 2400 and for 1920 x 1200, and
// scaled until the one that suits the screen fits into it.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::App::CardMission {

// On a node that fills the screen.
class FittedPage : public Component {
    DESCRIBED
    void OnCreated() override { Fit(); }
    void OnResized() override { Fit(); }
    void Fit();

    Ref<Node> page;  // covers the screen, with at least that many units
};

// Where its node stands when the page is wide.
class WhenWide : public Component {
    DESCRIBED
public:
    void Place(bool isWide);

private:
    struct Pose {
        Anchors anchors;
        Vec2 position;
        float scale = 1, rotation = 0;
    };

    Pose wide;
    std::optional<Pose> upright;
};

}  // namespace Kelmo::App::CardMission
