#include "core/builders/transition.h"
#include "engine/objects/json.h"
#include "engine/objects/random.h"

namespace Kelmo {

DESCRIBE(Transition)
DESCRIBE(SlideTransition, json<&T::direction, &T::time, &T::easing>())
DESCRIBE(ScaleTransition, json<&T::time, &T::startScale, &T::scaleEasing>())

Sequence& Transition::NoTransition(Sequence& sequence, Node& node) {
    return sequence.Append(To<&Node::position>(node, {}, 0));
}

Vec2 SlideTransition::GetPosition(const Node& node) const {
    const Vec2 size = node.RealSize();
    const EDirection side =
        direction == EDirection::Random ? EDirection(static_cast<int>(EDirection::Top) + Random::Below(4)) : direction;
    switch (side) {
        case EDirection::Top: return {0, size.y};
        case EDirection::Right: return {size.x, 0};
        case EDirection::Left: return {-size.x, 0};
        case EDirection::Bottom: return {0, -size.y};
        default: return {};
    }
}

Sequence& SlideTransition::TransitionIn(Sequence& sequence, Node& node) const {
    const Vec2 start = GetPosition(node);
    node.position = start;
    return sequence.Append(To<&Node::position>(node, start, 0)).Append(To<&Node::position>(node, {}, time, easing));
}

Sequence& SlideTransition::TransitionOut(Sequence& sequence, Node& node) const {
    return NoTransition(sequence, node).Append(To<&Node::position>(node, GetPosition(node), time, easing));
}

static Sequence& ScaleBetween(Sequence& sequence, Node& node, float start, float end, float time, const Ease& ease) {
    return sequence.Append(To<&Node::scale>(node, {start, start, start}, 0))
        .Append(To<&Node::scale>(node, {end, end, end}, time, ease));
}

Sequence& ScaleTransition::TransitionIn(Sequence& sequence, Node& node) const {
    return ScaleBetween(sequence, node, startScale, 1, time, scaleEasing);
}

Sequence& ScaleTransition::TransitionOut(Sequence& sequence, Node& node) const {
    return ScaleBetween(sequence, node, 1, startScale, time, scaleEasing);
}

}  // namespace Kelmo
