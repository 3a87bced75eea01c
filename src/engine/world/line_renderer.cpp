#include "engine/world/line_renderer.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(LineRenderer, extends<WorldRenderer>(), property<&T::width>(), part<&T::material, &Material::color>("color"))

Bounds3 LineRenderer::Bounds() const {
    const Vec3 reach = Vec3{width, width, width} * 0.5f;
    Bounds3 bounds;
    for (const Vec3 point : points) bounds.Include({point - reach, point + reach});
    return bounds;
}

void LineRenderer::DrawInWorld(WorldPainter& painter) {
    if (points.size() < 2) return;
    const std::size_t last = points.size() - 1;
    const auto edgesAt = [&](std::size_t i) {
        const Vec3 along = points[std::min(i + 1, last)] - points[i > 0 ? i - 1 : 0];
        const Vec3 aside = Cross(along, points[i] - painter.Eye()).Normalized() * (width / 2);
        const float u = static_cast<float>(i) / static_cast<float>(last);
        return std::pair(MeshVertex{.position = points[i] - aside, .uv = {u, 0}},
                         MeshVertex{.position = points[i] + aside, .uv = {u, 1}});
    };
    triangles.clear();
    for (std::size_t i = 0; i < last; ++i) {
        const auto [a, b] = edgesAt(i);
        const auto [c, d] = edgesAt(i + 1);
        triangles.insert(triangles.end(), {a, b, c, c, b, d});
    }
    DrawCall call{.material = material};
    call.material.isTwoSided = true;
    painter.DrawTriangles(std::move(call), triangles);
}

}  // namespace Engine
