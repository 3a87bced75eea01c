// Reads texts aloud. A text is spoken when somebody first wants to hear it, and kept.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Backend {

// The sound as Ogg Vorbis; nothing when the machine has no such voice. Takes a moment: call it without a lock.
std::optional<std::string> Speak(const std::string& text, const std::string& voice,
                                 const std::filesystem::path& keptAt);

}  // namespace Backend
