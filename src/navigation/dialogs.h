// Keys of a real keyboard are meant for the dialog that lies above a screen, and not for the screen.
#pragma once

#include "engine/scene/stage.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo {

inline bool IsDialogOpen(const Stage& stage) {
    const Ref<Node> top = stage.TopmostAt(stage.Root().Bounds().Centre());
    return top && top->GetAbove<IScreenOverlay>();
}

}  // namespace Kelmo
