// A finger or the mouse, and what it is doing to the nodes.
#pragma once

#include "engine/objects/ref.h"
#include "engine/scene/geometry.h"

namespace Engine {

class Node;

struct Pointer {
    int id = 0;  // 0 is the mouse or the first finger
    Vec2 position;  // on the stage
    Vec2 pressedAt;
    Vec2 moved;   // since the last event
    Vec2 scrolled;  // notches of the wheel
    Ref<Node> pressed;  // took the press; a handler may hand it over to another node while the finger slides
    Ref<Node> dragged;
    bool mayClick = false;  // a drag, or a handler, ends the chance of a click
};

}  // namespace Engine
