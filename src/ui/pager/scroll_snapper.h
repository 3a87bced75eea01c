// Makes a scrolling view a pager: it comes to rest with a child in its middle, and a flick leads to the next one.
//
//     pages: anchors=fill
//         ScrollRectPro content=row vertical=false
//         ScrollSnapper snapAxis=X
#pragma once

#include "engine/canvas/layout.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class ScrollSnapper : public Component, public PressHandler {
    DESCRIBED
public:
    enum class SnapAxis { X, Y };

    void SnapScroll();  // to the nearest child, or the next one in the direction of a quick movement
    void SnapTo(float targetNormalizedPosition);
    void SnapToIndex(int index);

    Event<int> onChildSnapIndex;

private:
    void OnCreated() override;
    void OnEnabled() override { SnapScroll(); }
    void OnDisabled() override;
    void OnUpdate(float) override;
    void OnResized() override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override { CheckSnap(true); }

    void OnDragging(bool);
    void SetupSpacing();
    void CheckSnap(bool overrideSpeedCheck);
    int ChooseChild(int count) const;
    int ActiveChildren() const;
    Axis Along() const { return snapAxis == SnapAxis::X ? &Vec2::x : &Vec2::y; }

    SnapAxis snapAxis = SnapAxis::X;
    float snapThreshold = 2000;             // units a second: what is faster coasts on
    float minimumFollowThroughSpeed = 300;  // from which it goes on to the next child
    float scaleSnap = 1;                    // of the time that a moving view takes
    float velocityMagnitudeDelay = 0.05f;   // seconds before it comes back from beyond its end,
    float edgeSnapTime = 0.25f;             // and at most for that

    Ref<ScrollRectPro> scroll;
    Ref<Sequence> snapping;
    bool dragging = false;
    float contentSize = 0;  // as last seen
};

}  // namespace Kelmo
