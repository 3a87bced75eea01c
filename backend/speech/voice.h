// Reads texts aloud. A text is spoken when somebody first wants to hear it, and kept.
#pragma once

#include "backend/server/pool.h"

#include <filesystem>
#include <optional>
#include <string>

namespace Backend {

struct Utterance {
    std::string program, voice, text;
    int wordsAMinute = 140;
};

// Nothing where there is none yet.
std::optional<std::string> KeptSound(const std::filesystem::path& keptAt);

// The sound as Ogg Vorbis; nothing when the machine has no such voice, or the program is not done in time.
std::optional<std::string> Speak(const Utterance&, const std::filesystem::path& keptAt, const Deadline&);

}  // namespace Backend
