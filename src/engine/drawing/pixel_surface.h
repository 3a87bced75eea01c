// A picture to paint on. Its pixels are kept in memory exactly as they were written, not multiplied by their alpha;
// its sprite shows them. Places count from the upper left corner, and what falls outside is left out.
#pragma once

#include "engine/drawing/color.h"
#include "engine/drawing/sprite.h"

#include <span>

namespace Engine {

class PixelSurface {
public:
    PixelSurface(int width, int height, Rgba fill = {0, 0, 0, 0});
    explicit PixelSurface(const Bitmap&);  // such as a sprite's: artwork.DrawWhole(scale)

    std::span<const Rgba> Pixels() const { return pixels; }  // row by row
    Rgba At(int x, int y) const { return pixels[Index(x, y)]; }

    void Fill(Rgba);
    void SetPixels(std::span<const Rgba> all);                // throws std::invalid_argument at another number of them
    void Write(int x, int y, const PixelSurface& block);      // in place of what is there
    void Stamp(int x, int y, const PixelSurface& brush, Color tint = {});  // over it

    const int width, height;
    const std::shared_ptr<Texture> texture;
    const Ref<Sprite> sprite;  // follows every change

private:
    std::size_t Index(int x, int y) const { return std::size_t(y) * width + x; }
    template <class Combine>
    void Put(int x, int y, const PixelSurface& block, Combine);
    void Upload(int left, int top, int right, int bottom);

    std::vector<Rgba> pixels;
};

}  // namespace Engine
