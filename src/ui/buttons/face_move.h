// How the face of a tile moves when a finger comes and goes.
#pragma once

#include "ui/buttons/selectable.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

struct FaceMove {
    float height = 0, seconds = 0;
    Ease ease = ease::OutBack;
};

FaceMove MoveOfButton(ButtonStates to, bool isReleasedInside, const FaceHeights&);

// From where the face is. Null when it takes no time.
Ref<Sequence> Move(Component& owner, RoundBevelEffect&, const FaceMove&);

}  // namespace Kelmo
