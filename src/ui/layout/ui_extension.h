#pragma once

#include "core/engine.h"
#include "engine/canvas/groups.h"

namespace Kelmo::UIExtension {

// The whole branch; hidden, it also lets all touches through.
inline void SetVisible(CanvasGroup& group, bool visible) {
    group.alpha = visible ? 1 : 0;
    group.interactable = group.blocksTouches = visible;
}

}  // namespace Kelmo::UIExtension
