#include "engine/drawing/artwork.h"
#include "engine/drawing/picture_size.h"

#include <algorithm>

namespace Engine {

static Vec2 SizeOfBitmap(const std::string& file) {
    const auto [width, height] = SizeOfPicture(file);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Artwork::Artwork(std::string bytes, SvgPart wanted)
    : file(std::make_shared<const std::string>(std::move(bytes))),
      isSvg(std::string_view(*file).substr(0, 1000).find("<svg") != std::string_view::npos),
      size(isSvg ? SizeOfSvg(*file, wanted) : SizeOfBitmap(*file)), part(std::move(wanted)) {}

Artwork Artwork::Cut(const Rect& area) const {
    Artwork piece = *this;
    piece.cut = {cut.PointAt(area.min / size), cut.PointAt(area.max / size)};
    piece.size = area.Size();
    return piece;
}

static Bitmap Cropped(const Bitmap& whole, const Rect& share) {
    const auto column = [&](float x) { return static_cast<int>(std::lround(x * whole.width)); };
    const auto row = [&](float y) { return static_cast<int>(std::lround((1 - y) * whole.height)); };
    const int left = column(share.min.x), right = column(share.max.x);
    const int top = row(share.max.y), bottom = row(share.min.y);
    Bitmap part(std::max(1, right - left), std::max(1, bottom - top));
    for (int y = 0; y < part.height; ++y) std::copy_n(whole.At(left, top + y), 4 * part.width, part.At(0, y));
    return part;
}

Drawing Artwork::Draw(float scale) const {
    Drawing drawn = isSvg ? DrawSvg(*file, scale, part) : Drawing{Decode(*file)};
    if (cut != Rect{{0, 0}, {1, 1}}) drawn.bitmap = Cropped(drawn.bitmap, cut);
    if (isSvg || scale >= 1) return drawn;
    const auto scaled = [scale](int length) { return static_cast<int>(std::ceil(length * scale)); };
    drawn.bitmap = Scaled(drawn.bitmap, scaled(drawn.bitmap.width), scaled(drawn.bitmap.height));
    return drawn;
}

Bitmap Artwork::DrawWhole(float scale) const {
    const auto [part, place] = Draw(scale);
    if (place == Rect{{0, 0}, {1, 1}}) return part;
    const auto pixels = [](float length) { return static_cast<int>(std::lround(length)); };
    const Vec2 whole = size * scale;
    const int left = std::max(0, pixels(place.min.x * whole.x)), top = std::max(0, pixels((1 - place.max.y) * whole.y));
    Bitmap all(std::max(pixels(whole.x), left + part.width), std::max(pixels(whole.y), top + part.height));
    for (int y = 0; y < part.height; ++y) std::copy_n(part.At(0, y), 4 * part.width, all.At(left, top + y));
    return all;
}

Artwork CheckedArtwork(std::string file) {
    Artwork artwork(std::move(file));
    if (!artwork.isSvg) Decode(*artwork.file);
    return artwork;
}

}  // namespace Engine
