// Folds its content away, and out again with its toggle.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class ExpandingHolder : public Component {
    DESCRIBED
    void OnStarted() override;
    void Expand(bool);

    Ref<Node> toggle;
};

}  // namespace Kelmo
