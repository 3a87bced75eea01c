/*
 * Gathers flat polygons as triangles and hands them over as one mesh, with picture coordinates
 * taken from the position, so that separate pieces continue the same tile.
 */
#include "junior/ground/ground_mesh.h"

namespace Kelmo::Junior {

static constexpr float tileSize = 8;

// Fans out from the first corner: four corners starting at vertex 10 give 10, 11, 12 and 10, 12,
// 13. At x = 12 the tile is at 1.5.
void GroundMesh::AddConvex(std::span<const Vec2> corners) {
    const auto first = static_cast<std::uint32_t>(vertices.size());
    for (const auto [x, z] : corners)
        vertices.push_back({.position = {x, 0, z}, .normal = way::up, .uv = {x / tileSize, -z / tileSize}});
    for (std::uint32_t i = 2; i < corners.size(); ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
}

// Corners pair up by index, and the last side wraps round to corner 0.
void GroundMesh::AddRing(std::span<const Vec2> outer, std::span<const Vec2> inner) {
    for (std::size_t i = 0; i < outer.size(); ++i) {
        const std::size_t next = (i + 1) % outer.size();
        AddConvex(std::array{outer[i], outer[next], inner[next], inner[i]});
    }
}

// Leaves both lists empty, ready for another mesh.
std::shared_ptr<const TriangleMesh> GroundMesh::Finish() {
    return std::make_shared<TriangleMesh>(std::exchange(vertices, {}), std::exchange(indices, {}));
}

std::array<Vec2, 4> CornersOf(Rect rect) {
    return {{rect.min, {rect.max.x, rect.min.y}, rect.max, {rect.min.x, rect.max.y}}};
}

}  // namespace Kelmo::Junior
