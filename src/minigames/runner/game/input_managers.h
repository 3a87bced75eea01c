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

// A swipe counts as soon as its direction is clear. Where the same finger then turns off, it begins another.
class TouchInputManager : public InputManager {
    DESCRIBED
    void OnStarted() override;
    SwipeType ProcessInput() override;
    static SwipeType SwipeAlong(Vec2 way, float least);
    SwipeType SwipeAfterBend(Vec2 way) const;
    bool GoesOn(Vec2 way) const;

    float _dragDistance = 0;  // pixels, as are all ways
    Vec2 start;               // of the swipe that may come next
    SwipeType last = SwipeType::None;  // of this finger
};

}  // namespace Kelmo::Runner
