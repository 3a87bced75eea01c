#include "questions/jigsaw/puzzle_graphics.h"
#include "engine/drawing/sprites.h"
#include "questions/jigsaw/puzzle_item.h"

namespace Kelmo::App::Mission {

DESCRIBE(PuzzleQuad, extends<Graphic>())
DESCRIBE(PuzzleShadows, extends<Graphic>())

Material PieceMaterial(const Sprite& masks) {
    static constexpr Shader cutOut{"vec4 Shade() { return Base() * texture(secondPicture, uv2).a; }"};
    const auto mask = std::make_shared<Texture>(masks.artwork.DrawWhole(1));
    mask->hasMipmaps = true;
    return {.shader = &cutOut, .secondPicture = mask};
}

static void AddPiece(Mesh& mesh, const Rect& place, const Rect& pictureUv, const Rect& maskUv, Color color) {
    const std::size_t first = mesh.size();
    AddRectangle(mesh, place, pictureUv, color);
    for (Vertex& vertex : std::span(mesh).subspan(first)) {
        const Vec2 inMask = maskUv.PointAt(place.ShareAt(vertex.position));
        vertex.uv2 = {inMask.x, 1 - inMask.y};  // textures have their upper row first
    }
}

Paint PuzzleQuad::Build(Mesh& mesh, float scale) {
    if (color.a <= 0) return {};
    if (!picture) {
        AddPiece(mesh, node->rect, {}, maskUv, color);
        return {};
    }
    const Vec2 stretched = node->rect.Size() / (picture->size * pictureUv.Size());
    scale *= std::max(stretched.x, stretched.y);
    const bool isMoving = std::exchange(lastScale, scale) != scale;
    const Sprites::Pixels pixels = node->stage.Shared<Sprites>().PixelsOf(*picture, scale, isMoving);
    if (!pixels.texture) return {};
    const Rect uv{pixels.place.ShareAt(pictureUv.min), pixels.place.ShareAt(pictureUv.max)};
    AddPiece(mesh, node->rect, uv, maskUv, color);
    return {.texture = pixels.texture, .area = pixels.area};
}

Paint PuzzleShadows::Build(Mesh& mesh, float) {
    constexpr float lying = 12, lifted = 36;
    for (const Ref<Node>& piece : node->Children()) {
        if (!piece->IsShown()) continue;
        const float drop = piece->Get<PuzzleItem>()->IsLifted() ? lifted : lying;
        const Vec2 centre = piece->position - Vec2{0, drop}, half = piece->scale.Flat() * 0.5f;
        AddPiece(mesh, {centre - half, centre + half}, {}, piece->Get<PuzzleQuad>()->maskUv, color);
    }
    return {};
}

}  // namespace Kelmo::App::Mission
