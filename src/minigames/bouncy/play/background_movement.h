// The dive from the boat to the reef and back. Three markers say which part of the sea is shown, and how closely.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::BouncySums {

class BouncySumsBackgroundMovement : public Component {
    DESCRIBED
public:
    Sequence& MoveToStartLayout() { return TransitionBackgroundTo(*startLayoutPoint, 1); }
    Sequence& MoveToGameplayLayout() { return TransitionBackgroundTo(*gameplayLayoutPoint, 1); }
    Sequence& MoveToEndLayout() { return TransitionBackgroundTo(*endLayoutPoint, 0.75f); }
    Sequence& TransitionBackgroundTo(Node& point, float seconds);

private:
    void OnCreated() override;
    void OnLateUpdate(float) override;
    Vec2 PositionFor(const Node& point) const { return originalBackgroundPosition * 2 - point.position; }
    static Vec3 ScaleFor(const Node& point) { return Vec3{1, 1, 1} * (1 / point.scale.x); }

    Ref<Node> background, startLayoutPoint, gameplayLayoutPoint, endLayoutPoint;
    Vec2 originalBackgroundPosition;
    Ref<Node> shownPoint;
    Ref<Sequence> backgroundMovement;
};

}  // namespace Kelmo::BouncySums
