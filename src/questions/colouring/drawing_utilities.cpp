#include "questions/colouring/drawing_utilities.h"
#include "core/smart_logger.h"

namespace Kelmo::App::Mission {

Vec2 DrawingUtilities::GetPixelCoordsFromLocalCoords(Vec2 local, const Rect& rectangle, Vec2 size) {
    return rectangle.ShareAt(local) * size;
}

Vec2 DrawingUtilities::ConvertScreenToPixelCoordinates(Vec2 onStage, const Node& rectangle, int width, int height) {
    const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    return GetPixelCoordsFromLocalCoords(rectangle.toStage.Inverse() * onStage, rectangle.rect, size);
}

void DrawingUtilities::InterpolateBetweenPoints(Vec2 p0, Vec2 p1, float threshold, std::vector<Vec2>& stack) {
    while ((p1 - p0).Length() > threshold) {
        const Vec2 middle = (p0 + p1) * 0.5f;
        stack.push_back(middle);
        InterpolateBetweenPoints(p0, middle, threshold, stack);
        p0 = middle;
    }
}

PaintSurface TextureUtilities::GetTexture(int width, int height, Rgba color) {
    return std::make_shared<PixelSurface>(width, height, color);
}

PaintSurface TextureUtilities::GetPage(const Sprite& picture, Vec2 room) {
    const Vec2 fits = room / picture.artwork.size;
    const float scale = std::min(fits.x, fits.y);
    if (!picture.artwork.isSvg && scale >= 1) return std::make_shared<PixelSurface>(picture.artwork.DrawWhole(1));

    const Bitmap drawn = picture.artwork.DrawWhole(scale);
    std::vector<Rgba> pixels(drawn.bytes.size() / 4);
    for (const std::uint8_t* from = drawn.bytes.data(); Rgba& pixel : pixels) {
        const int greenOnWhite = from[1] + 255 - from[3];
        pixel = greenOnWhite < 128 ? outline : white;
        from += 4;
    }
    const PaintSurface page = GetWhiteTexture(drawn.width, drawn.height);
    page->SetPixels(pixels);
    return page;
}

void TextureUtilities::StampImageOntoTexture(const PixelSurface& picture, PixelSurface& texture) {
    const int left = (texture.width - picture.width) / 2, bottom = (texture.height - picture.height) / 2;
    SmartLogger::GetLogger("TextureUtilities")
        .Debug("tex: (wxh): {0}x{1}, img: (wxh): {2}x{3}, start (x,y): ({4},{5})", texture.width, texture.height,
               picture.width, picture.height, left, bottom);
    texture.Write(left, texture.height - picture.height - bottom, picture);
}

void TextureUtilities::ConvertRenderTextureToTexture2D(PixelSurface& paint, PixelSurface& texture, bool clear) {
    texture.SetPixels(paint.Pixels());
    if (clear) ClearRenderTexture(paint);
}

}  // namespace Kelmo::App::Mission
