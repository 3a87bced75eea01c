// Pictures, sounds and pages: whatever comes out of a file.
#include "engine/files/files.h"

#include "backend/answers.h"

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

}  // namespace Backend
