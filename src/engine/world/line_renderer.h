// A line through points of the world, such as a rope or the arc of a throw. It turns its broad side to the camera.
#pragma once

#include "engine/world/world_painter.h"

namespace Engine {

class LineRenderer : public WorldRenderer {
    DESCRIBED
public:
    std::vector<Vec3> points;
    float width = 0.1f;
    Material material;  // u runs along the line from 0 to 1

    Bounds3 Bounds() const override;

private:
    void DrawInWorld(WorldPainter&) override;

    std::vector<MeshVertex> triangles;  // kept for their memory
};

}  // namespace Engine
