// A picture as it came from a file or a server: an SVG or an encoded bitmap, or a part of one. Any thread may
// draw it.
#pragma once

#include "engine/drawing/svg.h"

#include <memory>

namespace Engine {

class Artwork {
public:
    Artwork() = default;
    explicit Artwork(std::string file, SvgPart = {});  // throws std::invalid_argument where nobody can read it

    Artwork Cut(const Rect&) const;  // in its own units, from the lower left corner
    Drawing Draw(float scale) const;  // at this many pixels to a unit; a bitmap has only one
    Bitmap DrawWhole(float scale) const;  // the same with its empty margins, for a texture of its own

    std::shared_ptr<const std::string> file;  // as it came
    bool isSvg = false;
    Vec2 size;  // in units of the SVG, or pixels of the bitmap

private:
    SvgPart part;
    Rect cut{{0, 0}, {1, 1}};
};

Artwork CheckedArtwork(std::string file);  // of a download, whose bitmap may be torn behind its head: throws then, too

}  // namespace Engine
