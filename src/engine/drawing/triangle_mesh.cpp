#include "engine/drawing/triangle_mesh.h"

#include <stdexcept>

namespace Engine {

static Bounds3 BoundsAround(const std::vector<MeshVertex>& vertices) {
    Bounds3 bounds;
    for (const MeshVertex& vertex : vertices) bounds.Include(vertex.position);
    return bounds;
}

TriangleMesh::TriangleMesh(std::vector<MeshVertex> corners, std::vector<std::uint32_t> order)
    : vertices(std::move(corners)), indices(std::move(order)), bounds(BoundsAround(vertices)) {
    if (indices.size() % 3 != 0) throw std::invalid_argument("the last triangle lacks a corner");
    if (!indices.empty() && std::ranges::max(indices) >= vertices.size())
        throw std::invalid_argument("a triangle has a vertex that is not there");
}

std::shared_ptr<const TriangleMesh> TriangleMesh::Rectangle(Rect rect) {
    std::vector<MeshVertex> corners;
    for (const Vec2 share : {Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
        const Vec2 point = rect.PointAt(share), uv{share.x, 1 - share.y};
        corners.push_back({.position = {point.x, point.y, 0}, .uv = uv, .uv2 = uv});
    }
    return std::make_shared<TriangleMesh>(std::move(corners), std::vector<std::uint32_t>{0, 1, 2, 2, 3, 0});
}

}  // namespace Engine
