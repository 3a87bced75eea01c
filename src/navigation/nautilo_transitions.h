// How the screens of routes come and leave.
#pragma once

#include "engine/scene/assets.h"
#include "engine/scene/node.h"
#include "navigation/route.h"

namespace Kelmo {

class NautiloTransitions : public Asset {
    DESCRIBED
public:
    using Done = std::function<void()>;

    // Without a movement for the type, the node is there, or gone, at once. What is marked in it drifts in.
    void TransitionIn(ENautiloTransitionType, Node&, const Done&) const;
    void TransitionOut(ENautiloTransitionType, Node&, const Done&) const;

private:
    float transitionDuration = 0.3f;
};

}  // namespace Kelmo
