// From fingers to pixels, and from one surface to another. Pixels count from the lower left corner here.
#pragma once

#include "core/engine.h"
#include "engine/drawing/pixel_surface.h"
#include "engine/scene/node.h"

namespace Kelmo::App::Mission {

namespace DrawingUtilities {

// For a surface that fills the rectangle.
Vec2 GetPixelCoordsFromLocalCoords(Vec2 local, const Rect&, Vec2 size);
Vec2 ConvertScreenToPixelCoordinates(Vec2 onStage, const Node& rectangle, int width, int height);

// Adds points between the two, until none is further than `threshold` from the next.
void InterpolateBetweenPoints(Vec2 p0, Vec2 p1, float threshold, std::vector<Vec2>& stack);

}  // namespace DrawingUtilities

using PaintSurface = std::shared_ptr<PixelSurface>;

namespace TextureUtilities {

inline constexpr Rgba transparent{0, 0, 0, 0}, white{255, 255, 255, 255}, outline{0, 0, 0, 255};

PaintSurface GetTexture(int width, int height, Rgba);
inline PaintSurface GetTransparentTexture(int width, int height) { return GetTexture(width, height, transparent); }
inline PaintSurface GetWhiteTexture(int width, int height) { return GetTexture(width, height, white); }

// The pixels of a picture to colour. A drawing, or a bitmap that is too large, is made to fit in pure black and white:
// the bucket stops at grey, which would leave a pale seam round each area.
PaintSurface GetPage(const Sprite&, Vec2 room);

void StampImageOntoTexture(const PixelSurface& picture, PixelSurface& texture);  // in its middle
void ConvertRenderTextureToTexture2D(PixelSurface& paint, PixelSurface& texture, bool clear);
inline void ClearRenderTexture(PixelSurface& paint) { paint.Fill(transparent); }

}  // namespace TextureUtilities

}  // namespace Kelmo::App::Mission
