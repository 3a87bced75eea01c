#include "engine/drawing/dirty_rects.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

// A triangle of 10 by 10 pixels at each place.
Painter::Frame FrameWith(const std::vector<Vec2>& places, std::uint64_t version = 0) {
    Painter::Frame frame{};
    for (const Vec2 place : places)
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{10, 0}, Vec2{0, 10}})
            frame.points.push_back({place + corner, {}, {}});
    frame.batches.push_back({.texture = nullptr, .mixed = {}, .size = frame.points.size(), .version = version});
    return frame;
}

TEST(DirtyRects, CoverWhatHasChangedAndLittleElse) {
    const Vec2 a{0, 0}, b{200, 200}, c{400, 400};
    const Rect atA{a, {10, 10}}, atB{b, {210, 210}}, atC{c, {410, 410}};
    const struct {
        const char* what;
        Painter::Frame after;
        std::vector<Rect> dirty;
    } cases[] = {
        {"nothing", FrameWith({a, b, c}), {}},
        {"one moves by a part of a pixel", FrameWith({a, {202.5f, 200}, c}), {{b, {213, 210}}}},
        {"two move, far apart", FrameWith({{1, 0}, b, {401, 400}}), {{a, {11, 10}}, {c, {411, 410}}}},
        {"one goes", FrameWith({a, c}), {atB}},
        {"one comes, partly off the screen", FrameWith({a, {495, 0}, b, c}), {{{495, 0}, {500, 10}}}},
        {"two change their order", FrameWith({b, a, c}), {atA, atB}},
        {"their texture is written to", FrameWith({a, b, c}, 1), {atA, atB, atC}},
    };
    for (const auto& [what, after, dirty] : cases)
        EXPECT_EQ(DirtyRects(FrameWith({a, b, c}), after, {500, 500}), dirty) << what;
}

TEST(DirtyRects, TinyMovementsWaitUntilOneCanBeSeen) {
    const Painter::Frame before = FrameWith({{0, 0}, {50, 50}});
    Painter::Frame tiny = FrameWith({{0.2f, 0}, {50, 49.8f}}), seen = FrameWith({{0.2f, 0}, {50, 50.3f}});
    EXPECT_TRUE(HoldTinyMovements(before, tiny));
    EXPECT_TRUE(tiny == before);
    EXPECT_FALSE(HoldTinyMovements(before, seen));
    EXPECT_TRUE(seen == FrameWith({{0.2f, 0}, {50, 50.3f}}));
}

TEST(DirtyRects, OnlyTrianglesThatReachIntoOneAreDrawnForIt) {
    Painter::Frame part = FrameWith({{1, 1}});
    Cull(FrameWith({{0, 0}, {95, 95}, {300, 300}, {150, 150}}), {{100, 100}, {200, 200}}, part);
    EXPECT_TRUE(part == FrameWith({{95, 95}, {150, 150}}));
}

}  // namespace
}  // namespace Engine
