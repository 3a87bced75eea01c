// What a child does is meant for the screen that it sees. Real keys are for the dialog above a question, for instance,
// and nobody's time runs out behind one.
#pragma once

#include "engine/scene/stage.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo {

// By a dialog, another screen or the light of waiting. What belongs to the node's own screen covers nothing.
inline bool IsCovered(const Node& node) {
    const Ref<IScreen> screen = node.GetAbove<IScreen>();
    const Ref<Node> top = node.stage.TopmostAt(node.Bounds().Centre());
    if (!screen || !top) return false;
    const Node* above = top.Get();
    while (above && above != screen->root().Get()) above = above->Parent();
    return !above;
}

inline bool IsSeen(const Component& component) { return component.IsRunning() && !IsCovered(*component.node); }

}  // namespace Kelmo
