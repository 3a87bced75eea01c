// Wide screens: phones, tablets and windows on their side, on which a page has two columns beside each other.
#pragma once

#include "engine/scene/shapes.h"
#include "engine/scene/stage.h"

namespace Kelmo {

// In canvas units. Headers, columns and tabs all end at the edges of one frame, which the thumbs reach.
struct WideScreen {
    static constexpr float strip = 132;   // on either side of the frame
    static constexpr float widest = 2808;  // the frame; beyond it, the world goes on
    static constexpr float gap = 72;       // between the columns

    static bool Is(Engine::Vec2 canvas) { return canvas.x >= 2100; }  // all others stand upright
    static bool Is(const Engine::Node& node) { return Is(node.stage.screen.CanvasSize()); }
    static bool IsRoomy(Engine::Vec2 canvas) { return Is(canvas) && canvas.y >= 1600; }  // tablets
    static bool IsLow(Engine::Vec2 canvas) { return Is(canvas) && canvas.y < 1600; }     // phones on their side
    static bool IsTablet(const Engine::Node& node) { return IsRoomy(node.stage.screen.CanvasSize()); }

    // What templates write behind a bar, for values that only hold there.
    static void NameShapes(Engine::Stage& stage) {
        Engine::Shapes& shapes = stage.Shared<Engine::Shapes>();
        shapes["wide"] = Is;
        shapes["roomy"] = IsRoomy;
        shapes["low"] = IsLow;
        shapes["sideways"] = [](Engine::Vec2 canvas) { return canvas.x > canvas.y; };  // also small windows: for games
    }

    static float FrameWidth(float canvas) { return std::min(canvas - 2 * strip, widest); }
    static float ColumnWidth(float canvas) { return (FrameWidth(canvas) - gap) / 2; }

    // In the units of a node that is as wide as the screen, and may be scaled.
    static float FrameWidth(const Engine::Node& page) {
        const float canvas = page.stage.screen.CanvasSize().x;
        return FrameWidth(canvas) * page.rect.Size().x / canvas;
    }
};

}  // namespace Kelmo
