// Games are laid out in units of their own, whatever the device and however it is held.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

// Scales its node, which fills the screen, so that there is just room in it for this size.
class GameCanvas : public Component {
    DESCRIBED
    void OnEnabled() override { OnUpdate(0); }
    void OnUpdate(float) override;

    Vec2 upright, sideways;
};

// Keeps its node out of sight until all its pictures have been drawn, so that none pops in. On a slow device, a light
// is there meanwhile.
class ShownWhole : public Component {
    DESCRIBED
    void OnEnabled() override;
    void OnUpdate(float) override;

    Ref<Node> light;
    int frames = 0;
    double since = 0;
    bool isShown = false;
};

}  // namespace Kelmo
