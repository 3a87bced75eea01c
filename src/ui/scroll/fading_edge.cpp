#include "core/engine.h"
#include "engine/drawing/point_between.h"
#include "engine/objects/describe.h"
#include "engine/scene/node.h"
#include "engine/scene/setting.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

using Point = Engine::Painter::Point;

// Lets what scrolls out of its view at the top fade away, where no bar covers the place at which it would be cut off.
// A list that was not scrolled yet begins with a clear edge.
//
//     ScrollRectPro content=items
//     RectMask
//     FadingEdge
class FadingEdge : public Component {
    DESCRIBED

    void BeginDrawing(Painter& painter) override { firstPoint = painter.frame.points.size(); }
    void EndDrawing(Painter&) override;
    void Fade(std::span<const Point, 3> triangle, std::vector<Point>& faded) const;
    float Share(const Point& point) const { return (edge - point.pixel.y) / depth; }  // from 0 at the edge to 1 below

    float height = 56;
    std::size_t firstPoint = 0;
    float edge = 0, depth = 1;  // in pixels
};

DESCRIBE(FadingEdge, extends<Component>(), property<&T::height>())

// Its colour is multiplied by its alpha already.
static Rgba Faded(Rgba color, float share) {
    const auto part = [&](std::uint8_t value) { return static_cast<std::uint8_t>(value * share + 0.5f); };
    return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

static void AddFan(const std::vector<Point>& polygon, std::vector<Point>& triangles) {
    for (std::size_t i = 2; i < polygon.size(); ++i)
        triangles.insert(triangles.end(), {polygon[0], polygon[i - 1], polygon[i]});
}

// Colours change evenly over a triangle, so those that reach into the fading part are cut in two.
void FadingEdge::Fade(std::span<const Point, 3> triangle, std::vector<Point>& faded) const {
    std::vector<Point> above, below;
    for (std::size_t i = 0; i < 3; ++i) {
        const Point &a = triangle[i], &b = triangle[(i + 1) % 3];
        const float shareOfA = Share(a), shareOfB = Share(b);
        (shareOfA < 1 ? above : below).push_back(a);
        if ((shareOfA < 1) == (shareOfB < 1)) continue;
        const Point border = PointBetween(a, b, (1 - shareOfA) / (shareOfB - shareOfA));
        above.push_back(border);
        below.push_back(border);
    }
    for (Point& point : above) point.color = Faded(point.color, std::clamp(Share(point), 0.0f, 1.0f));
    AddFan(above, faded);
    AddFan(below, faded);
}

void FadingEdge::EndDrawing(Painter& painter) {
    constexpr float aHair = 0.1f;  // which rounding alone may have scrolled
    const float scrolled = node->Get<ScrollRectPro>()->VerticalPosition();
    if (scrolled < aHair) return;
    std::vector<Point>& points = painter.frame.points;
    const Rect view = painter.ToPixels(node->toStage).BoundsOf(node->rect);
    edge = view.max.y;
    depth = std::min(height, scrolled) * painter.PixelsPerUnit(node->toStage);
    std::size_t end = points.size();
    std::vector<Point> faded;
    const std::span batches = painter.frame.batches;
    for (auto batch = batches.rbegin(); batch != batches.rend() && end > firstPoint; ++batch) {
        const std::size_t begin = std::max(firstPoint, end - std::min(end, batch->size));
        const auto drawn = std::span(points).subspan(begin, end - begin);
        end -= std::min(end, batch->size);
        if (std::ranges::all_of(drawn, [this](const Point& point) { return Share(point) >= 1; })) continue;
        faded.clear();
        for (std::size_t i = 0; i + 3 <= drawn.size(); i += 3) Fade(drawn.subspan(i).first<3>(), faded);
        batch->size += faded.size() - drawn.size();
        const auto place = points.erase(points.begin() + begin, points.begin() + begin + drawn.size());
        points.insert(place, faded.begin(), faded.end());
    }
}

}  // namespace Kelmo
