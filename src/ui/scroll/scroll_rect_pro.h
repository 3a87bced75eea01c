// A view through which a larger content is dragged, flung and scrolled.
//
//     list: anchors=fill
//         ScrollRectPro content=items horizontal=false scrollSensitivity=120
//         RectMask
//         Graphic                                  # so that a finger between the items drags them, too
//         items: anchors=top pivot=0.5,1
//             Column spacing=24
//             SizeFitter height=Preferred
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "ui/scroll/scrollbar.h"

#include <deque>
#include <optional>

namespace Kelmo {

enum class MovementType { Unrestricted, Elastic, Clamped };  // at the edges of the content
enum class ScrollbarVisibility { Permanent, AutoHide, AutoHideAndExpandViewport };

class ScrollRectPro : public Component, public DragHandler, public ScrollHandler {
    DESCRIBED
public:
    Ref<Node> content;
    Ref<Node> viewport;  // this node, unless told otherwise
    bool horizontal = true, vertical = true;
    MovementType movementType = MovementType::Elastic;
    bool scrollingEnabled = true;  // by fingers; the wheel and code may always scroll
    float elasticity = 0.1f;       // seconds in which it springs back
    bool inertia = true;
    float decelerationRate = 0.135f;  // what is left of the speed after one second
    float scrollSensitivity = 1;      // units for each notch of the wheel
    Vec2 velocity;                    // units a second

    Event<Vec2> onValueChanged;   // with the normalized position
    Event<bool> onDraggingEvent;  // a finger begins to move the content, or lets go

    // 0 is the left or lower end, 1 the right or upper one.
    Vec2 NormalizedPosition() const { return {NormalizedPosition(&Vec2::x), NormalizedPosition(&Vec2::y)}; }
    void SetNormalizedPosition(Vec2);
    float HorizontalNormalizedPosition() const { return NormalizedPosition(&Vec2::x); }
    void SetHorizontalNormalizedPosition(float value) { SetNormalizedPosition(value, &Vec2::x); }
    float VerticalNormalizedPosition() const { return NormalizedPosition(&Vec2::y); }
    void SetVerticalNormalizedPosition(float value) { SetNormalizedPosition(value, &Vec2::y); }
    float VerticalPosition() const;  // how far it has been scrolled down, in units
    bool HasMore() const;            // than it can show at once
    virtual void SetNormalizedPosition(float value, Axis);

    virtual void SetContentAnchoredPosition(Vec2);  // along the axes that may move
    void StopMovement() { velocity = {}; }
    bool Dragging() const { return dragging; }
    void SetDragging(bool);

    const Node& Viewport() const { return viewport ? *viewport : *node; }

protected:
    virtual void OnBeginScrollDrag(const Pointer&);
    virtual void OnDragScroll(const Pointer&);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;
    void OnLateUpdate(float) override;

private:
    void OnPotentialDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override { LetGo(); }
    void OnScroll(Pointer&) override;
    void LetGo();

    void EnsureLayout();
    Rect ViewBounds() const;
    Rect ContentBounds() const;  // as seen by the view, and at least as large
    float NormalizedPosition(Axis) const;
    Vec2 OffsetFrom(Vec2 position) const;  // that brings the content back into the view from there
    void KeepPlace();
    void MoveOn(float seconds);
    float Coast(Axis, float position, float offset, float seconds);
    void MeasureVelocity(float seconds);
    void TellChanges();

    struct ScrollbarOf {
        Ref<Scrollbar> bar;
        ScrollbarVisibility visibility = ScrollbarVisibility::Permanent;
        float spacing = 0;  // between the bar and a view that makes room for it
    };
    void Follow(const ScrollbarOf&, Axis);
    void ShowScrollbar(const ScrollbarOf&, Axis);

    ScrollbarOf horizontalScrollbar, verticalScrollbar;
    std::optional<int> finger;  // the pointer that came down here
    bool startDragging = false;
    bool dragging = false;
    Vec2 dragStart, contentStart;
    std::deque<Vec2> velocities;  // of the last frames
    struct {
        Vec2 screen, view;  // their sizes
        Vec2 position;
    } place;               // where the content was before the screen turned
    bool isAway = false;  // from there
    bool hasLayout = false;
    Rect lastView, lastContent;
    Vec2 lastPosition;
};

}  // namespace Kelmo
