// Where a frame differs from the one before it, so that only those places have to be drawn anew.
#pragma once

#include "engine/drawing/painter.h"

namespace Engine {

// A few rectangles of whole pixels, outside of which both frames look the same; none when they are equal.
std::vector<Rect> DirtyRects(const Painter::Frame& before, const Painter::Frame& after, Vec2 pixels);

// Leaves all triangles where they were before, if none has moved by a quarter of a pixel, and then their colours too,
// if none has changed by 3 %. Returns whether it held anything.
bool HoldTinyMovements(const Painter::Frame& before, Painter::Frame& after);

// Makes `part` the triangles of the frame that reach into the rectangle.
void Cull(const Painter::Frame&, Rect, Painter::Frame& part);

}  // namespace Engine
