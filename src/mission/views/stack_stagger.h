// Drops items into a stack one after the other, like the messages of a chat, and scrolls to the newest.
#pragma once

#include "ui/layout/stack_stagger_bubbles.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class StackStagger : public BehaviourV2 {
    DESCRIBED
public:
    using Slot = UI::StackStaggerItem;

    void ApplyModel();
    void AnimateSlotMoveInPosition(Slot&);
    void AnimateScrollerMoveToSlot(Slot& slot) { smoothScroller->SetNewTargetRect(*slot.node); }
    void AnimateSlotBubbleBounceShrink(const std::string& slot);  // by its name, which an animation knows
    void AnimateSlotBubbleBounceShrinkAndBack() { slotBubbleBounce->ShrinkAndBack(); }
    void AnimateSlotBubbleBounceInflate() { slotBubbleBounce->Inflate(); }

private:
    void AfterAwake() override;
    Routine DropIn(Ref<Slot>, float delay);
    float ScreenHeight() const;

    Ref<SmoothScrollerManager> smoothScroller;
    Ref<Node> slotsSource, slotsTarget;  // where the items wait, and the stack
    Ref<UI::StackStaggerBubbleBounce> slotBubbleBounce;
    Ref<UI::StackStaggerBubble> slotBubbleIntraItems;  // the gap through which an item comes
    std::vector<Ref<Slot>> slots;
};

}  // namespace Kelmo::App::Mission
