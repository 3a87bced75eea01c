// Turns fingers and keys into at most one swipe a frame.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::Runner {

enum class SwipeType { None, RightSwipe, LeftSwipe, UpSwipe, DownSwipe, UpAndRightSwipe, UpAndLeftSwipe };

class InputManager : public Component {
    DESCRIBED
public:
    SwipeType CurrentSwipe() const { return currentSwipe; }

private:
    void OnUpdate(float) override { currentSwipe = ProcessInput(); }
    virtual SwipeType ProcessInput() { return SwipeType::None; }

    SwipeType currentSwipe = SwipeType::None;
};

class KeyboardInputManager : public InputManager {
    DESCRIBED
    SwipeType ProcessInput() override;
};

// A swipe counts when the finger lets go. One with a clear bend in it counts as two.
class TouchInputManager : public InputManager {
    DESCRIBED
    void OnStarted() override;
    SwipeType ProcessInput() override;
    SwipeType SwipeAlong(Vec2 way, float least) const;
    Vec2 Bend(Vec2 end) const;

    float _dragDistance = 0;  // pixels
    std::vector<Vec2> way;    // of the finger
    SwipeType secondHalf = SwipeType::None;
};

}  // namespace Kelmo::Runner
