#include "engine/drawing/svg.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace Engine {

using Svg = std::unique_ptr<RsvgHandle, void (*)(void*)>;

static Svg ReadSvg(const std::string& text) {
    GError* error = nullptr;
    const auto* const bytes = reinterpret_cast<const guint8*>(text.data());
    Svg svg(rsvg_handle_new_from_data(bytes, text.size(), &error), g_object_unref);
    if (svg) return svg;
    const std::string reason = error->message;  // of several lines, the last one being empty
    g_error_free(error);
    throw std::invalid_argument(reason.substr(0, reason.find('\n')));
}

static Vec2 SizeOf(const Svg& svg) {
    double width = 0, height = 0;
    if (rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height) && width > 0 && height > 0)
        return {static_cast<float>(width), static_cast<float>(height)};
    gboolean has = FALSE;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(svg.get(), nullptr, nullptr, nullptr, nullptr, &has, &box);
    if (!has || box.width <= 0 || box.height <= 0) throw std::invalid_argument("it has no size");
    return {static_cast<float>(box.width), static_cast<float>(box.height)};
}

Vec2 SizeOfSvg(const std::string& text, const SvgPart& part) {
    const Svg svg = ReadSvg(text);
    std::vector<std::string> ids = part.without;
    if (!part.id.empty()) ids.push_back(part.id);
    for (const std::string& id : ids)
        if (!rsvg_handle_has_sub(svg.get(), ("#" + id).c_str())) throw std::invalid_argument("it has no group " + id);
    return SizeOf(svg);
}

static void Style(const Svg& svg, const SvgPart& part) {
    std::string style = "svg{color:#fff}";
    for (const std::string& id : part.without) style += "#" + id + "{display:none}";
    rsvg_handle_set_stylesheet(svg.get(), reinterpret_cast<const guint8*>(style.data()), style.size(), nullptr);
}

// Where the part's ink lies when the drawing has this size.
static RsvgRectangle InkOf(const Svg& svg, const char* layer, Vec2 size) {
    const Vec2 own = SizeOf(svg);
    const RsvgRectangle all{0, 0, own.x, own.y};
    RsvgRectangle ink = all;
    if (layer) rsvg_handle_get_geometry_for_layer(svg.get(), layer, &all, &ink, nullptr, nullptr);
    const double x = size.x / own.x, y = size.y / own.y;
    return {ink.x * x, ink.y * y, ink.width * x, ink.height * y};
}

Drawing DrawSvg(const std::string& text, float scale, const SvgPart& part) {
    const Svg svg = ReadSvg(text);
    Style(svg, part);
    const Vec2 exact = SizeOf(svg) * scale, whole{std::ceil(exact.x), std::ceil(exact.y)};
    const std::string id = "#" + part.id;
    const char* const layer = part.id.empty() ? nullptr : id.c_str();

    const RsvgRectangle ink = InkOf(svg, layer, whole);
    // An edge on a whole pixel may lie a trace beyond it. An empty column there would show as a line in what repeats.
    constexpr double trace = 0.001;
    const double left = std::floor(ink.x + trace), top = std::floor(ink.y + trace);
    const int width = std::max(1, static_cast<int>(std::ceil(ink.x + ink.width - left - trace)));
    const int height = std::max(1, static_cast<int>(std::ceil(ink.y + ink.height - top - trace)));

    Drawing drawn{Bitmap(width, height), {}};
    drawn.place = {{static_cast<float>(left) / whole.x, 1 - static_cast<float>(top + height) / whole.y},
                   {static_cast<float>(left + width) / whole.x, 1 - static_cast<float>(top) / whole.y}};
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create_for_data(drawn.bitmap.bytes.data(), CAIRO_FORMAT_ARGB32, width, height, 4 * width),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle moved{-left, -top, whole.x, whole.y};
    rsvg_handle_render_layer(svg.get(), pen.get(), layer, &moved, nullptr);
    cairo_surface_flush(surface.get());
    auto& bytes = drawn.bitmap.bytes;
    for (std::size_t i = 0; i < bytes.size(); i += 4) std::swap(bytes[i], bytes[i + 2]);
    return drawn;
}

}  // namespace Engine
