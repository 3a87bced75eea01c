// Scrolls the content of a question by itself: to its end when there is more, or to what is asked about. A finger on
// the screen always takes over.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

struct QuestionsScrollerConstants {
    static constexpr float QUESTION_SCROLL_SPEED = 1.5f;
    static constexpr int QUESTION_SCROLL_FRAMES_DELAY = 30;
};

class SmoothScrollerManager : public BehaviourV2 {
    DESCRIBED
public:
    // To the lower end, whatever has come there. Until the movement begins, no touch stops it.
    void SetNewTargetRect(const Ref<Node>& target);
    void SetNewTargetRectAfterDelayAndSpeed(const Ref<Node>& target, float delay, float speed);

    void ScrollTo(const Ref<Node>& target, float delay, float speed);  // to the middle of the view; at once by speed 0

    void StayAtTop();  // a finger moves the rest into sight

    void Reset() { ResetContentAnchor(); }
    void ResetContentAnchor();
    void CheckForScrollCapability();  // fingers can move only what is higher than the view
    bool ScrollEnabled() const { return scrollEnabled; }

    Ref<ScrollRectPro> scrollRect;
    Ref<Node> contentPanel;
    bool checkForScrollCapability = false;
    bool forceScroll = false;

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnDisabled() override { GiveBack(); }
    void GiveBack();  // to the finger

    Ref<Sequence> scrollAnimation;
    bool isLocked = false;  // for fingers, by a ScrollTo
    bool scrollEnabled = true;
};

}  // namespace Kelmo
