// Folds its content away, and out again with its toggle.
#pragma once

#include "engine/canvas/fitters.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

class ExpandingHolder : public Component {
    DESCRIBED
    void OnStarted() override;
    void Expand(bool);

    Ref<Node> toggle;
};

}  // namespace Kelmo
