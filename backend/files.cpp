// Pictures, sounds and pages: whatever comes out of a file.
#include "engine/files/files.h"

#include "backend/answers.h"
#include "backend/speech.h"

namespace Backend {

static Reply GiveFile(const std::filesystem::path& path, const std::string& type) {
    const auto bytes = Engine::ReadFile(path);
    return bytes ? Reply{.type = type, .body = *bytes} : Refuse(404, "not_found", "There is no such file.");
}

Reply Picture(Visit& visit) {
    const std::string& folder = visit.names[0];
    const std::string& name = visit.names[1];
    if (folder.starts_with('.') || !name.ends_with(".svg")) return Refuse(404, "not_found", "There is no such picture.");
    return GiveFile(visit.settings.assets / "art" / folder / name, "image/svg+xml");
}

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
