// Triangles in three dimensions. They stay on the graphics processor once they have been drawn, so they never change:
// make a new mesh from the vertices of the old one. Any thread may make one.
#pragma once

#include "engine/drawing/color.h"
#include "engine/drawing/gpu_object.h"
#include "engine/scene/space.h"

#include <memory>
#include <vector>

namespace Engine {

constexpr std::size_t mostJoints = 48;  // of one skin: what every device has uniforms for

struct MeshVertex {
    Vec3 position;
    Vec3 normal = way::back;
    Vec2 uv = {};
    Rgba color = {};  // multiplied by its alpha
    Vec2 uv2 = {};
    float emission = 0;
    std::array<std::uint8_t, 4> joints = {};
    std::array<std::uint8_t, 4> weights{255, 0, 0, 0};

    friend bool operator==(const MeshVertex&, const MeshVertex&) = default;
};

class TriangleMesh {
public:
    // Three indices a triangle, counterclockwise as seen from its front. Throws std::invalid_argument at a wrong one.
    TriangleMesh(std::vector<MeshVertex>, std::vector<std::uint32_t> indices);

    static std::shared_ptr<const TriangleMesh> Rectangle(Rect);  // in x and y, facing a camera that looks along z

    const std::vector<MeshVertex> vertices;
    const std::vector<std::uint32_t> indices;
    const Bounds3 bounds;

private:
    friend class PassRenderer;

    mutable GpuObject vertexArray, vertexBuffer, indexBuffer;
};

}  // namespace Engine
