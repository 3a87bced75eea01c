// Drawings in SVG. Any thread may use these functions.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/scene/geometry.h"

namespace Engine {

// Groups of a drawing, by their ids.
struct SvgPart {
    std::string id;                    // only this one; empty is the whole drawing
    std::vector<std::string> without;  // but not these, so that they can be moved on their own
};

struct Drawing {
    Bitmap bitmap;
    Rect place{{0, 0}, {1, 1}};  // of the bitmap within the whole, which a part of it rarely fills
};

Vec2 SizeOfSvg(const std::string& text, const SvgPart& = {});  // throws std::invalid_argument where it is none

// At `scale` pixels to a unit of the drawing. Whatever has the drawing's `color` becomes white, so that it can
// take any colour later.
Drawing DrawSvg(const std::string& text, float scale, const SvgPart& = {});

}  // namespace Engine
