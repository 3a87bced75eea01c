#include "mission/views/stack_stagger.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(StackStagger,
    property<&T::smoothScroller, &T::slotsSource, &T::slotsTarget, &T::slotBubbleBounce, &T::slotBubbleIntraItems>(),
    action<&T::AnimateSlotBubbleBounceShrink, &T::AnimateSlotBubbleBounceShrinkAndBack,
           &T::AnimateSlotBubbleBounceInflate>())

void StackStagger::AfterAwake() {
    for (const Ref<Node>& item : slotsSource->Children()) {
        if (const Ref<Slot> slot = item->Get<Slot>()) slots.push_back(slot);
        item->SetActive(false);
    }
}

float StackStagger::ScreenHeight() const { return node->stage.Root().RealSize().y; }

void StackStagger::ApplyModel() {
    constexpr float secondsApart = 2;
    for (float timerDelayForSlot = 0; const Ref<Slot>& slot : slots)
        Start(DropIn(slot, timerDelayForSlot += secondsApart));
}

Routine StackStagger::DropIn(Ref<Slot> slot, float delay) {
    co_await Seconds(delay);
    AnimateSlotMoveInPosition(*slot);
    co_await Seconds(slot->TimeAnimateMoveIn);
    AnimateScrollerMoveToSlot(*slot);
}

void StackStagger::AnimateSlotMoveInPosition(Slot& slot) {
    slotBubbleIntraItems->SetHeightOverSeconds(ScreenHeight(), 0, slot.TimeAnimateSelf);
    slot.node->SetActive(true);
    for (Node* coming : {slotBubbleIntraItems->node, slot.node}) {
        coming->MoveTo(*slotsTarget);
        coming->SetOrder(slotsTarget->Children().size());
    }
}

void StackStagger::AnimateSlotBubbleBounceShrink(const std::string& name) {
    UI::StackStaggerBubble& bubble = *slotBubbleBounce;
    for (const Ref<Slot>& slot : slots)
        if (slot->node->name == name) bubble.SetHeightOverSeconds(ScreenHeight(), 0, slot->TimeAnimateMoveIn);
}

}  // namespace Kelmo::App::Mission
