// Pictures, sounds and pages: whatever comes out of a file.
#include "engine/files/files.h"

#include "backend/answers.h"
#include "backend/speech.h"

#include <algorithm>

namespace Backend {

static constexpr std::pair<std::string_view, const char*> types[] = {
    {".html", "text/html; charset=utf-8"}, {".css", "text/css"}, {".js", "text/javascript"},
    {".svg", "image/svg+xml"},             {".ttf", "font/ttf"}};

static Reply GiveFile(const std::filesystem::path& path) {
    const auto type = std::ranges::find(types, path.extension(), &std::pair<std::string_view, const char*>::first);
    const auto bytes = type == std::end(types) ? std::nullopt : Engine::ReadFile(path);
    return bytes ? Reply{.type = type->second, .body = *bytes} : Refuse(404, "not_found", "There is no such file.");
}

// A name never holds a slash, so that only a folder could lead elsewhere.
Reply Picture(Visit& visit) {
    const std::string& folder = visit.names[0];
    return GiveFile(visit.settings.art / (folder.starts_with('.') ? "" : folder) / visit.names[1]);
}

Reply Font(Visit& visit) { return GiveFile(visit.settings.fonts / visit.names[0]); }
Reply LoginPage(Visit& visit) { return GiveFile(visit.settings.page / "login.html"); }
Reply LoginFile(Visit& visit) { return GiveFile(visit.settings.page / visit.names[0]); }

Reply Speech(Visit& visit) {
    const std::string& file = visit.names[1];
    const auto speech = visit.store.FindSpeech(file.substr(0, file.rfind('.')));
    if (!speech || speech->voice != visit.names[0]) return Refuse(404, "not_found", "Nobody was to say this.");
    const std::filesystem::path path = visit.settings.data / "speech" / speech->voice / file;
    return {.type = "audio/ogg", .slowly = [text = speech->text, voice = speech->voice, path](Reply& reply) {
                const auto sound = Speak(text, voice, path);
                reply.status = sound ? 200 : 503;
                reply.body = sound.value_or("");
            }};
}

}  // namespace Backend
