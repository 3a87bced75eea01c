#include "navigation/nautilo_transitions.h"
#include "engine/objects/json.h"
#include "engine/scene/stage.h"
#include "navigation/drift.h"

namespace Kelmo {

DESCRIBE(NautiloTransitions, json<&T::transitionDuration>())

static Vec2 OffsetFor(ENautiloTransitionType type, const Node& node) {
    constexpr float wayOut = 2.5f;  // in screens: far enough for what sticks out of them
    const Vec2 screen = node.stage.Root().rect.Size() * wayOut;
    switch (type) {
        case ENautiloTransitionType::SlideRight: return {screen.x, 0};
        case ENautiloTransitionType::SlideDown: return {0, -screen.y};
        case ENautiloTransitionType::SlideLeft: return {-screen.x, 0};
        case ENautiloTransitionType::SlideUp: return {0, screen.y};
        default: return {};
    }
}

static void Move(Node& node, Vec2 to, float seconds, const NautiloTransitions::Done& done) {
    node.stage.jobs.Animate(&node).Append(To<&Node::position>(node, to, seconds)).WhenDone(done);
}

void NautiloTransitions::TransitionIn(ENautiloTransitionType type, Node& node, const Done& done) const {
    if (type == ENautiloTransitionType::Uninitialized) {
        Drift::Begin(node, Drift::From::Right);
        return done();
    }
    const Vec2 place = node.position;
    node.position = place + OffsetFor(type, node);
    Move(node, place, transitionDuration, done);
}

void NautiloTransitions::TransitionOut(ENautiloTransitionType type, Node& node, const Done& done) const {
    if (type == ENautiloTransitionType::Uninitialized) return done();
    Move(node, node.position + OffsetFor(type, node), transitionDuration, done);
}

}  // namespace Kelmo
