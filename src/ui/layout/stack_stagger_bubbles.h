// The pieces of a stack into which items drop one after the other: the items, and empty spacers that open and close.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/scene/node.h"

namespace Kelmo::App::UI {

class StackStaggerItem : public BehaviourV2 {
    DESCRIBED
public:
    float TimeForNextItem() const { return TimeAnimateMoveIn + TimeAnimateSelf; }

    float TimeAnimateMoveIn = 0.1f, TimeAnimateSelf = 0.1f;  // seconds
};

// Its height is what its node asks of the column.
class StackStaggerBubble : public BehaviourV2 {
    DESCRIBED
public:
    void SetHeight(float value) { node->minimum.y = node->preferred.y = value; }
    virtual void SetHeightOverSeconds(float start, float end, float timeAnimateMoveIn);

protected:
    virtual Routine SetHeightOverSeconds(float end, float seconds);
};

// Shrinks and grows back, so that the stack bounces. It keeps its own time, and starts from the height that it has.
class StackStaggerBubbleBounce : public StackStaggerBubble {
    DESCRIBED
public:
    void SetHeightOverSeconds(float /*start*/, float end, float /*timeAnimateMoveIn*/) override { MoveTo(end); }
    void Inflate() { MoveTo(height); }
    void ShrinkAndBack() { Start(Bounce()); }

    float timeSetHeight = 0.1f;
    float height = 200;

private:
    using StackStaggerBubble::SetHeightOverSeconds;

    void MoveTo(float end) { Start(SetHeightOverSeconds(end, timeSetHeight)); }
    Routine Bounce();
};

}  // namespace Kelmo::App::UI
