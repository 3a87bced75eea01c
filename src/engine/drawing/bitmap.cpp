#include "engine/drawing/bitmap.h"
#include "engine/drawing/picture_size.h"

#include <SDL_image.h>
#include <cairo.h>
#include <png.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Engine {

Bitmap Decode(const std::string& file) {
    SizeOfPicture(file);  // or a small file could fill the memory
    static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP);
    if (!formats) throw std::invalid_argument(SDL_GetError());
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    SDL_RWops* const bytes = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    const Surface any(IMG_Load_RW(bytes, 1), SDL_FreeSurface);
    if (!any) throw std::invalid_argument(SDL_GetError());
    const Surface rgba(SDL_ConvertSurfaceFormat(any.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) throw std::invalid_argument(SDL_GetError());

    Bitmap bitmap(rgba->w, rgba->h);
    for (int y = 0; y < bitmap.height; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(rgba->pixels) + std::ptrdiff_t(y) * rgba->pitch;
        std::uint8_t* to = bitmap.At(0, y);
        for (int x = 0; x < bitmap.width; ++x, from += 4, to += 4) {
            const int alpha = to[3] = from[3];
            for (int part = 0; part < 3; ++part) to[part] = static_cast<std::uint8_t>((from[part] * alpha + 127) / 255);
        }
    }
    return bitmap;
}

// Most of them are looked at once, so speed comes before size.
std::string EncodePng(const Bitmap& bitmap) {
    std::vector<std::uint8_t> straight = bitmap.bytes;  // whose colours are multiplied by their alpha, unlike a PNG's
    for (std::size_t i = 0; i < straight.size(); i += 4)
        if (const int alpha = straight[i + 3]; alpha > 0 && alpha < 255)
            for (std::size_t part = i; part < i + 3; ++part)
                straight[part] = static_cast<std::uint8_t>((straight[part] * 255 + alpha / 2) / alpha);
    png_image image{.version = PNG_IMAGE_VERSION, .format = PNG_FORMAT_RGBA, .flags = PNG_IMAGE_FLAG_FAST};
    image.width = static_cast<png_uint_32>(bitmap.width);
    image.height = static_cast<png_uint_32>(bitmap.height);
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    const auto file = std::make_unique_for_overwrite<char[]>(size);  // most of it stays unused
    if (!png_image_write_to_memory(&image, file.get(), &size, 0, straight.data(), 0, nullptr))
        throw std::runtime_error(image.message);
    return {file.get(), size};
}

// ---- through cairo, whose pixels have blue first ----

using CairoSurface = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;

// Shares the bytes.
static CairoSurface SurfaceOf(Bitmap& bitmap) {
    return {cairo_image_surface_create_for_data(bitmap.bytes.data(), CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height,
                                                4 * bitmap.width),
            cairo_surface_destroy};
}

Bitmap Scaled(const Bitmap& source, int width, int height) {
    Bitmap from = source, to(width, height);  // the order of the colours does not matter here
    const CairoSurface fromSurface = SurfaceOf(from), toSurface = SurfaceOf(to);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(toSurface.get()), cairo_destroy);
    cairo_scale(pen.get(), double(width) / source.width, double(height) / source.height);
    cairo_set_source_surface(pen.get(), fromSurface.get(), 0, 0);
    cairo_pattern_set_extend(cairo_get_source(pen.get()), CAIRO_EXTEND_PAD);
    cairo_set_operator(pen.get(), CAIRO_OPERATOR_SOURCE);
    cairo_paint(pen.get());
    return to;
}

}  // namespace Engine
