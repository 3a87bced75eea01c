#include "engine/drawing/pixel_surface.h"

#include <cstring>
#include <stdexcept>

namespace Engine {

PixelSurface::PixelSurface(int width, int height, Rgba fill)
    : width(width), height(height), texture(std::make_shared<Texture>(width, height)), sprite(Make<Sprite>(texture)) {
    Fill(fill);
}

PixelSurface::PixelSurface(const Bitmap& bitmap) : PixelSurface(bitmap.width, bitmap.height) {
    const std::uint8_t* from = bitmap.bytes.data();
    for (Rgba& pixel : pixels) {
        const int alpha = from[3];
        const auto part = [&](int i) { return Rgba::Byte(static_cast<float>(from[i]) / alpha); };
        if (alpha > 0) pixel = {part(0), part(1), part(2), from[3]};
        from += 4;
    }
    texture->Write(0, 0, bitmap);
}

void PixelSurface::Fill(Rgba color) {
    pixels.assign(Index(0, height), color);
    Upload(0, 0, width, height);
}

void PixelSurface::SetPixels(std::span<const Rgba> all) {
    if (all.size() != pixels.size()) throw std::invalid_argument("these are the pixels of another size");
    pixels = std::vector(all.begin(), all.end());
    Upload(0, 0, width, height);
}

template <class Combine>
void PixelSurface::Put(int x, int y, const PixelSurface& block, Combine combine) {
    const int left = std::max(x, 0), right = std::min(x + block.width, width);
    const int top = std::max(y, 0), bottom = std::min(y + block.height, height);
    if (left >= right || top >= bottom) return;
    for (int row = top; row < bottom; ++row)
        for (int column = left; column < right; ++column) {
            Rgba& pixel = pixels[Index(column, row)];
            pixel = combine(block.At(column - x, row - y), pixel);
        }
    Upload(left, top, right, bottom);
}

void PixelSurface::Write(int x, int y, const PixelSurface& block) {
    Put(x, y, block, [](Rgba above, Rgba) { return above; });
}

void PixelSurface::Stamp(int x, int y, const PixelSurface& brush, Color tint) {
    Put(x, y, brush, [tint](Rgba above, Rgba below) -> Rgba {
        const float cover = above.a / 255.0f * tint.a, rest = below.a / 255.0f * (1 - cover), alpha = cover + rest;
        if (cover <= 0) return below;
        const auto part = [&](float upper, float lower) { return (upper * cover + lower * rest) / (alpha * 255); };
        return Color{part(above.r * tint.r, below.r), part(above.g * tint.g, below.g), part(above.b * tint.b, below.b),
                     alpha};
    });
}

void PixelSurface::Upload(int left, int top, int right, int bottom) {
    Bitmap part(right - left, bottom - top);
    std::uint8_t* to = part.bytes.data();
    for (int row = top; row < bottom; ++row)
        for (const Rgba pixel : Pixels().subspan(Index(left, row), part.width)) {
            const Rgba shown = pixel.a == 255 ? pixel : pixel.Multiplied();
            std::memcpy(to, &shown, sizeof shown);
            to += sizeof shown;
        }
    texture->Write(left, top, std::move(part));
}

}  // namespace Engine
