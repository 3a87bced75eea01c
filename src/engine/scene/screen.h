// The window, and how many canvas units fit into it.
#pragma once

#include "engine/scene/geometry.h"

#include <algorithm>
#include <limits>

namespace Engine {

struct Screen {
    Vec2 pixels;     // of the window
    Vec2 reference;  // the canvas has this size, and grows along one side to take the window's shape
    Edges hidden;    // in pixels: what notches and rounded corners take away
    float finest = std::numeric_limits<float>::infinity();  // so many pixels are drawn at most, along the longer side

    float PixelsPerUnit() const { return PixelsPerUnit(reference); }
    float PixelsPerUnit(Vec2 smallestCanvas) const {
        return std::min(pixels.x / smallestCanvas.x, pixels.y / smallestCanvas.y);
    }
    Vec2 CanvasSize() const { return pixels * (1 / PixelsPerUnit()); }
    Vec2 DrawnPixels() const {
        const float scale = std::min(1.0f, finest / std::max(pixels.x, pixels.y));
        return {std::floor(pixels.x * scale), std::floor(pixels.y * scale)};
    }
    Rect SafeArea() const { return Rect{{}, pixels}.Without(hidden); }  // in pixels, from the lower left corner

    // Windows count pixels from the upper left corner, and downwards.
    Vec2 ToStage(Vec2 pixel) const {
        return Vec2{pixel.x - pixels.x / 2, pixels.y / 2 - pixel.y} * (1 / PixelsPerUnit());
    }
    Vec2 ToPixel(Vec2 onStage) const {
        const Vec2 fromMiddle = onStage * PixelsPerUnit();
        return {pixels.x / 2 + fromMiddle.x, pixels.y / 2 - fromMiddle.y};
    }
};

}  // namespace Engine
