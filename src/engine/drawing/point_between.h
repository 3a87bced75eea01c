#pragma once

#include "engine/drawing/painter.h"

namespace Engine {

// What a triangle has at that share of the way along its edge, for whoever cuts it.
Painter::Point PointBetween(const Painter::Point& from, const Painter::Point& to, float share);

}  // namespace Engine
