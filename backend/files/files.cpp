#include "backend/files/files.h"

#include "engine/files/files.h"

#include <algorithm>

namespace Backend {

static constexpr std::pair<std::string_view, const char*> types[] = {
    {".html", "text/html; charset=utf-8"}, {".css", "text/css"}, {".js", "text/javascript"},
    {".svg", "image/svg+xml"},             {".ttf", "font/ttf"},
    {".mp4", "video/mp4"}, {".png", "image/png"}, {".ogg", "audio/ogg"},
    {".json", "application/json"}, {".atlas", "text/plain"}};

Reply GiveFile(const std::filesystem::path& path) {
    const auto type = std::ranges::find(types, path.extension(), &std::pair<std::string_view, const char*>::first);
    const auto bytes = type == std::end(types) ? std::nullopt : Engine::ReadFile(path);
    return bytes ? Reply{.type = type->second, .body = *bytes} : Refuse(404, "not_found", "There is no such file.");
}

// A name never holds a slash, so that only dots could lead elsewhere.
static Reply Picture(Visit& visit) {
    std::filesystem::path path = visit.settings.art;
    for (const std::string& name : visit.names) path /= name.starts_with('.') ? "" : name;
    return GiveFile(path);
}

static Reply Font(Visit& visit) { return GiveFile(visit.settings.fonts / visit.names[0]); }

Feature FilesFeature() {
    return {.name = "files",
            .addresses = {
                {"GET", "/art/*/*", For::Anybody, Picture},
                {"GET", "/art/*/*/*", For::Anybody, Picture},
                {"GET", "/fonts/*", For::Anybody, Font},
            }};
}

}  // namespace Backend
