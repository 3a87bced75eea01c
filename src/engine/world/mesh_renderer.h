// Shows meshes at its node, each with a material of its own.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/world/world_painter.h"

namespace Engine {

struct Submesh {
    std::shared_ptr<const TriangleMesh> mesh;
    Material material;
};

class MeshRenderer : public WorldRenderer {
    DESCRIBED
public:
    std::vector<Submesh> submeshes;
    Color color;         // on top of the materials' own; solid ones become see-through by its alpha
    bool isSky = false;  // round the camera, behind all else

    Bounds3 Bounds() const override { return OwnBounds().Through(node->ToStage()); }

protected:
    virtual Bounds3 OwnBounds() const;
    virtual std::span<const Transform> Joints() { return {}; }

private:
    void DrawInWorld(WorldPainter&) override;
};

// For a material, with about so many pixels along its longer side. Draws the sprite's artwork at once.
std::shared_ptr<Texture> TextureOf(const Sprite&, float pixels);

}  // namespace Engine
