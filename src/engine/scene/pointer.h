// A finger or the mouse, and the interfaces of components that want to hear of it:
//
//     class AnswerButton : public Component, public PressHandler, public ClickHandler { ... };
//
// An event goes to the topmost node that catches touches there, or else to the nearest one above it that
// has a component with the right interface. All running components with it on that node are called.
// To pass an event on by code, call another component's handler.
#pragma once

#include "engine/objects/ref.h"
#include "engine/scene/geometry.h"

#include <vector>

namespace Engine {

class Node;

struct Pointer {
    int id = 0;     // 0 is the mouse or the first finger
    Vec2 position;  // on the stage
    Vec2 pressedAt;
    Vec2 moved;     // since the last event
    Vec2 scrolled;  // notches of the wheel

    bool isDown = false;
    bool wentDown = false;  // in this frame, and so:
    bool wentUp = false;

    Ref<Node> over;     // the topmost node that catches touches there
    Ref<Node> pressed;  // got the press, or would get the click; a handler may put another node here
    Ref<Node> dragged;  // gets the drag, once the pointer has moved beyond the threshold; likewise
    bool isDragging = false;
    bool mayClick = false;  // a drag that begins takes the click away, and a handler may
    std::vector<Ref<Node>> entered;
};

struct HoverHandler {
    // Every node from the topmost one upwards hears of these; a finger enters when it comes down.
    virtual void OnPointerEnter(Pointer&) {}
    virtual void OnPointerExit(Pointer&) {}
};

struct PressHandler {
    virtual void OnPointerDown(Pointer&) {}
    virtual void OnPointerUp(Pointer&) {}  // wherever that is; also when a drag of another node takes the press away
};

struct ClickHandler {
    virtual void OnClick(Pointer&) = 0;  // came down and went up on this node
};

struct DragHandler {
    virtual void OnPotentialDrag(Pointer&) {}  // it came down here
    virtual void OnBeginDrag(Pointer&) {}      // and has moved beyond the threshold
    virtual void OnDrag(Pointer&) {}
    virtual void OnEndDrag(Pointer&) {}  // after the drop
};

struct DropHandler {
    virtual void OnDrop(Pointer&) = 0;  // `dragged` was let go here
};

struct ScrollHandler {
    virtual void OnScroll(Pointer&) = 0;
};

}  // namespace Engine
