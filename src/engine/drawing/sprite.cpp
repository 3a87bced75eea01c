#include "engine/drawing/sprite.h"

namespace Engine {

Sprite::Sprite(Artwork work) : artwork(std::move(work)), size(artwork.size) {}

Sprite::Sprite(std::shared_ptr<const Texture> texture)
    : size{static_cast<float>(texture->width), static_cast<float>(texture->height)} {
    pixels.push_back({.scale = 1, .texture = std::move(texture), .place = {{0, 0}, {1, 1}}});
}

bool Sprite::IsCornerTransparent() const {
    const Drawing drawn = artwork.Draw(1);
    return drawn.place.min.x > 0 || drawn.place.min.y > 0 || drawn.bitmap.At(0, drawn.bitmap.height - 1)[3] == 0;
}

}  // namespace Engine
