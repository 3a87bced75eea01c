#include "engine/drawing/artwork.h"

#include <algorithm>

namespace Engine {

static Vec2 SizeOfBitmap(const std::string& file) {
    const Bitmap bitmap = Decode(file);
    return {static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
}

Artwork::Artwork(std::string bytes, SvgPart wanted)
    : file(std::make_shared<const std::string>(std::move(bytes))),
      isSvg(std::string_view(*file).substr(0, 1000).find("<svg") != std::string_view::npos),
      size(isSvg ? SizeOfSvg(*file, wanted) : SizeOfBitmap(*file)), part(std::move(wanted)) {}

Artwork Artwork::Cut(const Rect& area) const {
    const Vec2 all = cut.Size();
    const auto share = [&](Vec2 at) { return cut.min + Vec2{at.x / size.x * all.x, at.y / size.y * all.y}; };
    Artwork piece = *this;
    piece.cut = {share(area.min), share(area.max)};
    piece.size = area.Size();
    return piece;
}

static Bitmap Cropped(const Bitmap& whole, const Rect& share) {
    const auto along = [](float at, int length) { return static_cast<int>(std::lround(at * static_cast<float>(length))); };
    const int left = along(share.min.x, whole.width), top = along(1 - share.max.y, whole.height);
    const int right = along(share.max.x, whole.width), bottom = along(1 - share.min.y, whole.height);
    Bitmap part(std::max(1, right - left), std::max(1, bottom - top));
    for (int y = 0; y < part.height; ++y) std::copy_n(whole.At(left, top + y), 4 * part.width, part.At(0, y));
    return part;
}

Drawing Artwork::Draw(float scale) const {
    Drawing drawn = isSvg ? DrawSvg(*file, scale, part) : Drawing{Decode(*file)};
    if (cut != Rect{{0, 0}, {1, 1}}) drawn.bitmap = Cropped(drawn.bitmap, cut);
    if (isSvg || scale >= 1) return drawn;
    const auto length = [scale](int pixels) { return std::max(1, static_cast<int>(std::ceil(static_cast<float>(pixels) * scale))); };
    drawn.bitmap = Scaled(drawn.bitmap, length(drawn.bitmap.width), length(drawn.bitmap.height));
    return drawn;
}

}  // namespace Engine
