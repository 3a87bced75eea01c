// Which of a few English phrases a recording holds, over PocketSphinx. Safe on any thread.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Backend {

// What a child may say. Phrases with a word that the model's dictionary lacks are never recognised.
struct Expected {
    std::vector<std::string> answers;
    std::string question;
    std::vector<std::string> others;  // of which those that sound like an answer are left out
};

struct Recognised {
    std::string phrase;    // as it was given
    float confidence = 0;  // up to 1
};

// Nothing when nobody speaks, or when there may have been an answer but was not clearly one. Throws std::runtime_error
// when the model is not there.
std::optional<Recognised> Recognise(const std::filesystem::path& model, std::span<const std::int16_t> recording,
                                    const Expected&);

}  // namespace Backend
