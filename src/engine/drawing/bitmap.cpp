#include "engine/drawing/bitmap.h"

#include <SDL_image.h>
#include <cairo.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Engine {

// ---- how large a picture is, from its first bytes: a small file may hold one that fills the memory ----

static constexpr std::size_t mostPixels = 4096 * 4096;

using Bytes = std::string_view;

static std::size_t BigEndian(Bytes file, std::size_t at, std::size_t count) {
    std::size_t number = 0;
    for (const char byte : file.substr(std::min(at, file.size()), count)) number = number << 8 | std::uint8_t(byte);
    return number;
}

static std::size_t LittleEndian(Bytes file, std::size_t at, std::size_t count) {
    std::string reversed(file.substr(std::min(at, file.size()), count));
    std::ranges::reverse(reversed);
    return BigEndian(reversed, 0, count);
}

// A JPEG says so in the first of its segments that begins a picture.
static std::size_t PixelsOfJpeg(Bytes file) {
    for (std::size_t at = 2; at + 9 < file.size(); at += 2 + BigEndian(file, at + 2, 2)) {
        const std::size_t kind = BigEndian(file, at + 1, 1);
        const bool isPicture = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (isPicture) return BigEndian(file, at + 5, 2) * BigEndian(file, at + 7, 2);
    }
    return 0;
}

static std::size_t PixelsOfWebP(Bytes file) {
    const Bytes kind = file.substr(12, 4);
    if (kind == "VP8X") return (LittleEndian(file, 24, 3) + 1) * (LittleEndian(file, 27, 3) + 1);
    if (kind == "VP8 ") return (LittleEndian(file, 26, 2) & 0x3fff) * (LittleEndian(file, 28, 2) & 0x3fff);
    const std::size_t sizes = LittleEndian(file, 21, 4);
    return ((sizes & 0x3fff) + 1) * ((sizes >> 14 & 0x3fff) + 1);
}

// None where it is no picture of these kinds.
static std::size_t PixelsOf(Bytes file) {
    if (file.starts_with("\x89PNG")) return BigEndian(file, 16, 4) * BigEndian(file, 20, 4);
    if (file.starts_with("\xff\xd8")) return PixelsOfJpeg(file);
    return file.starts_with("RIFF") && file.size() > 30 ? PixelsOfWebP(file) : 0;
}

Bitmap Decode(const std::string& file) {
    const std::size_t pixels = PixelsOf(file);
    if (pixels == 0 || pixels > mostPixels) throw std::invalid_argument("no picture of a sensible size");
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

// ---- through cairo, whose pixels have blue first ----

using CairoSurface = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;

// Shares the bytes.
static CairoSurface SurfaceOf(Bitmap& bitmap) {
    return {cairo_image_surface_create_for_data(bitmap.bytes.data(), CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height,
                                                4 * bitmap.width),
            cairo_surface_destroy};
}

std::string EncodePng(const Bitmap& bitmap) {
    Bitmap blueFirst = bitmap;
    for (std::size_t i = 0; i < blueFirst.bytes.size(); i += 4) std::swap(blueFirst.bytes[i], blueFirst.bytes[i + 2]);
    std::string file;
    const auto append = [](void* target, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(target)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(SurfaceOf(blueFirst).get(), append, &file);
    return file;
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
