#include "ui/effects/line_renderer_ui.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LineRendererUI, extends<Graphic>(), property<&T::LineThickness, &T::Sprite>())

// Each piece begins at the corners where the one before has ended, so that there are no gaps.
Paint LineRendererUI::Build(Mesh& mesh, float scale) {
    Sprites::Pixels pixels{};
    if (Sprite) pixels = node->stage.Shared<Sprites>().PixelsOf(*Sprite, scale, false);
    if (Sprite && !pixels.texture) return {};  // a plain line would flash up
    if (points.size() < 2) points = {{0, 0}, {1, 1}};
    const Transform toLocal = node->toStage.Inverse();
    const auto local = [&](Vec2 inTheWorld) { return toLocal * (inTheWorld * worldUnit); };
    const float half = (local({LineThickness / 2, 0}) - local({0, 0})).Length();
    const auto count = static_cast<float>(points.size());

    Vec2 lower, upper;
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Vec2 from = local(points[i - 1]), to = local(points[i]), way = to - from;
        const float length = way.Length();
        const Vec2 across = length > 0 ? Vec2{-way.y, way.x} * (half / length) : Vec2{0, half};
        if (i == 1) lower = from - across, upper = from + across;
        const float u0 = static_cast<float>(i - 1) / count, u1 = static_cast<float>(i) / count;
        const Vertex a{lower, {u0, 0}, color}, b{upper, {u0, 1}, color};
        const Vertex c{to + across, {u1, 1}, color}, d{to - across, {u1, 0}, color};
        mesh.insert(mesh.end(), {a, b, c, c, d, a});
        lower = d.position;
        upper = c.position;
    }
    return {.texture = pixels.texture, .area = pixels.area};
}

}  // namespace Kelmo
