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

}  // namespace Kelmo::App::CardMission
