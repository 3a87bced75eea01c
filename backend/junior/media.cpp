#include "backend/junior/media.h"

#include "backend/files/files.h"
#include "backend/junior/content.h"
#include "backend/speech/speech.h"
#include "engine/files/files.h"

#include <librsvg/rsvg.h>

namespace Backend::Junior {

namespace {

struct DrawnPictures {
    std::map<std::string, std::string> byName;
};

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string Flat(const std::string& name) { return Replaced(name, "/", "--"); }

// "things--cat.png" is things/cat. Empty for a name that could lead out of its folder, or names a file a second time.
std::string Unflattened(const std::string& file, std::string_view ending) {
    if (!file.ends_with(ending)) return {};
    const std::string name = Replaced(file.substr(0, file.size() - ending.size()), "--", "/");
    const bool isOdd = name.starts_with('/') || name.find('.') != name.npos || name.find("//") != name.npos;
    return isOdd ? "" : name;
}

cairo_status_t Append(void* png, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(png)->append(bytes, bytes + count);
    return CAIRO_STATUS_SUCCESS;
}

// Twice its own size, to be sharp on a tablet, as far as a texture allows. Empty when it is no SVG.
std::string DrawAsPng(const std::string& svg) {
    constexpr double longestSide = 2048;
    const std::unique_ptr<RsvgHandle, void (*)(gpointer)> picture(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr), g_object_unref);
    double width = 0, height = 0;
    if (!picture || !rsvg_handle_get_intrinsic_size_in_pixels(picture.get(), &width, &height)) return {};
    const double scale = std::min(2.0, longestSide / std::max(width, height));
    const RsvgRectangle area{0, 0, std::round(width * scale), std::round(height * scale)};

    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(area.width), static_cast<int>(area.height)),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(surface.get()), cairo_destroy);
    std::string png;
    if (rsvg_handle_render_document(picture.get(), pen.get(), &area, nullptr))
        cairo_surface_write_to_png_stream(surface.get(), Append, &png);
    return png;
}

Reply GivePng(const std::string& png) {
    return png.empty() ? RefuseUnknown() : Reply{.type = "image/png", .body = png};
}

}  // namespace

std::string AddressOf(Visit& visit, const std::string& text) {
    const std::size_t colon = text.find(':');
    if (colon == text.npos) return text;
    const std::string kind = text.substr(0, colon), name = text.substr(colon + 1);
    const std::string& server = visit.request.address;
    if (kind == "say") return SpeechUrl(visit, name);
    if (kind == "art") return server + "/junior/pictures/" + Flat(name) + ".png" + visit.VersionOf(name);
    if (kind == "sound") return server + "/junior/sounds/" + Flat(name) + ".ogg";
    if (kind == "film") return server + "/art/films/" + name + "-" + visit.school->language + ".mp4";
    if (kind == "poster") return server + "/art/films/" + name + ".png";
    return text;
}

Reply Picture(Visit& visit) {
    const std::string name = Unflattened(visit.names[0], ".png");
    const std::string key = name + visit.VersionOf(name);
    const auto& drawn = visit.Memory<DrawnPictures>().byName;
    if (const auto known = drawn.find(key); known != drawn.end()) return GivePng(known->second);
    const auto svg = Engine::ReadFile(visit.settings.art / (name + ".svg"));
    if (!svg) return RefuseUnknown();
    return Slowly([svg = *svg](const Deadline&) { return DrawAsPng(svg); },
                  [key](Visit& visit, const std::string& png) {
                      return GivePng(visit.Memory<DrawnPictures>().byName[key] = png);
                  });
}

Reply Sound(Visit& visit) { return GiveFile(visit.settings.sounds / (Unflattened(visit.names[0], ".ogg") + ".ogg")); }

}  // namespace Backend::Junior
