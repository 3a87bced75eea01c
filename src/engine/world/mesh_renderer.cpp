#include "engine/world/mesh_renderer.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(MeshRenderer, extends<WorldRenderer>(), property<&T::color, &T::isSky>())

Bounds3 MeshRenderer::OwnBounds() const {
    Bounds3 bounds;
    for (const Submesh& submesh : submeshes) bounds.Include(submesh.mesh->bounds);
    return bounds;
}

void MeshRenderer::DrawInWorld(WorldPainter& painter) {
    const Bounds3 bounds = OwnBounds().Through(node->toStage);
    for (const auto& [mesh, material] : submeshes) {
        DrawCall call{.mesh = mesh, .toWorld = node->toStage, .material = material};
        const Color own = material.color;
        call.material.color = {own.r * color.r, own.g * color.g, own.b * color.b, own.a * color.a};
        isSky ? painter.DrawSky(std::move(call)) : painter.DrawMesh(std::move(call), bounds, Joints());
    }
}

std::shared_ptr<Texture> TextureOf(const Sprite& sprite, float pixels) {
    const Artwork& artwork = sprite.artwork;
    if (!artwork.file) throw std::invalid_argument("the sprite " + sprite.name + " has no artwork");
    const float scale = pixels / std::max(artwork.size.x, artwork.size.y);
    auto texture = std::make_shared<Texture>(artwork.DrawWhole(scale));
    texture->hasMipmaps = true;
    return texture;
}

}  // namespace Engine
