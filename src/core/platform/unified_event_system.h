// Whether the app feels fingers at all, and when a touch becomes a drag. There is one for all scenes:
//
//     stage.Shared<UnifiedEventSystem>().ToggleEventSystem(false);  // while the next world is on its way
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

#include <optional>

namespace Kelmo {

class UnifiedEventSystem {
public:
    explicit UnifiedEventSystem(Stage& stage) : stage(stage), suitsDisplay(stage.pointers.dragThreshold) {}

    void ToggleEventSystem(bool enabled) {
        lock.reset();
        if (!enabled) lock.emplace(stage.pointers);
    }

    void EnableDragThreshold() { stage.pointers.dragThreshold = suitsDisplay; }
    void DisableDragThreshold() { stage.pointers.dragThreshold = 8 / stage.screen.PixelsPerUnit(); }  // 8 pixels

private:
    Stage& stage;
    const float suitsDisplay;  // in canvas units
    std::optional<Pointers::Lock> lock;
};

}  // namespace Kelmo
