/*
 * Runs at most one scroll animation at a time on a scroll rect and its content panel. Each new
 * movement first passes through GiveBack, which kills the running one and undoes its lock, then
 * waits for the layout to settle before it checks whether the content can scroll. OnUpdate watches
 * for a new press and hands control back, except while forceScroll holds.
 */
#include "ui/scroll/smooth_scroller.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/scroll/tween_extension.h"

namespace Kelmo {

DESCRIBE(SmoothScrollerManager,
    property<&T::scrollRect, &T::contentPanel, &T::checkForScrollCapability, &T::forceScroll>())

static constexpr float SCROLL_SPEED_SCALE = 0.5f;  // seconds for each unit of "speed"
static constexpr float settling = 0.2f;            // until what has just come is laid out

void SmoothScrollerManager::AfterAwake() {
    if (scrollRect && contentPanel) ResetContentAnchor();
}

void SmoothScrollerManager::ResetContentAnchor() { contentPanel->position = {}; }

void SmoothScrollerManager::CheckForScrollCapability() {
    if (!checkForScrollCapability) return;
    scrollEnabled = scrollRect->content->RealSize().y > scrollRect->Viewport().RealSize().y;
    scrollRect->vertical = scrollEnabled;
    if (!scrollEnabled) GiveBack();
}

void SmoothScrollerManager::GiveBack() {
    SafeKill(scrollAnimation);
    forceScroll = false;
    // Only ScrollTo sets the lock, so ending another movement leaves the scroll rect's own
    // settings as they are.
    if (!std::exchange(isLocked, false)) return;
    scrollRect->scrollingEnabled = true;
    scrollRect->movementType = MovementType::Elastic;
}

void SmoothScrollerManager::SetNewTargetRect(const Ref<Node>& target) {
    // The speed is a factor of duration, so a larger one is slower: 1.5 * 0.5 makes a movement of
    // 0.75 seconds.
    SetNewTargetRectAfterDelayAndSpeed(target, 0, QuestionsScrollerConstants::QUESTION_SCROLL_SPEED);
}

void SmoothScrollerManager::SetNewTargetRectAfterDelayAndSpeed(const Ref<Node>&, float delay, float speed) {
    // GiveBack also clears forceScroll, so it has to run before the flag is set.
    GiveBack();
    forceScroll = true;
    scrollAnimation = Animate()
        .Wait(delay + settling)
        .Call([this] {
            forceScroll = false;
            // If the check is on and the content fits the view, this ends in GiveBack, which kills
            // the sequence before its movement begins.
            CheckForScrollCapability();
        })
        .Append(TweenExtension::TweenVerticalNormalizedPos(*scrollRect, 0, speed * SCROLL_SPEED_SCALE));
}

void SmoothScrollerManager::StayAtTop() {
    GiveBack();
    ResetContentAnchor();
    scrollAnimation = Animate().Wait(settling).Call([this] { CheckForScrollCapability(); });
}

void SmoothScrollerManager::ScrollTo(const Ref<Node>& target, float delay, float speed) {
    const Transform toView = scrollRect->node->ToStage().Inverse();
    const float way = (toView * contentPanel->StagePosition() - toView * target->StagePosition()).y;
    // With the target 500 below the panel's origin and a view 600 high, the panel goes to 500 -
    // 300 = 200. The result is not clamped to the ends of the content.
    const float end = way - scrollRect->node->RealSize().y / 2;
    GiveBack();
    // The jump ignores the delay and takes no lock, so nothing has to be given back later.
    if (speed == 0) {
        contentPanel->position.y = end;
        return;
    }
    isLocked = true;
    scrollRect->scrollingEnabled = false;
    scrollAnimation = Animate()
        .Wait(delay + settling)
        .Call([this] {
            scrollRect->movementType = MovementType::Clamped;
            CheckForScrollCapability();
        })
        .Append(To<&Node::position, &Vec2::y>(*contentPanel, end, speed * SCROLL_SPEED_SCALE))
        .Wait(0.5f)
        .Call([this] { GiveBack(); });
}

void SmoothScrollerManager::OnUpdate(float) {
    if (!scrollAnimation || forceScroll) return;
    if (!std::ranges::any_of(node->stage.pointers.All(), &Pointer::wentDown)) return;
    CheckForScrollCapability();
    GiveBack();
    scrollRect->scrollingEnabled = true;
    scrollRect->movementType = MovementType::Elastic;
}

}  // namespace Kelmo
