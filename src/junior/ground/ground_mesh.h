// Flat triangles at height 0, on which a tile repeats without seams.
#pragma once

#include "core/engine.h"
#include "engine/drawing/triangle_mesh.h"

#include <span>

namespace Kelmo::Junior {

class GroundMesh {
public:
    // Points are x and z.
    void AddConvex(std::span<const Vec2> corners);
    void AddRing(std::span<const Vec2> outer, std::span<const Vec2> inner);  // both with as many corners

    std::shared_ptr<const TriangleMesh> Finish();

private:
    std::vector<MeshVertex> vertices;
    std::vector<std::uint32_t> indices;
};

std::array<Vec2, 4> CornersOf(Rect);

}  // namespace Kelmo::Junior
