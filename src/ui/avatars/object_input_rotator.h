// Lets the first finger spin a thing about the vertical axis, anywhere on the screen. Let go, the thing coasts.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"

namespace Kelmo {

class ObjectInputRotator : public Component {
    DESCRIBED
public:
    const Ref<Node>& RotatingTarget() const { return target; }
    void SetRotatingTarget(const Ref<Node>&);  // it is enabled by having one

    Event<> StartInputRotation, EndInputRotation;

private:
    void OnUpdate(float seconds) override;
    void Turn();

    float drag = 0;  // the share of its speed that is left after a frame
    float speedScale = 1;

    Ref<Node> target;
    float velocity = 0;  // degrees a frame
    Vec2 lastPosition;
};

}  // namespace Kelmo
