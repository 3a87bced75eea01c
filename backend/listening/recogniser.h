// Which of a few English phrases a recording holds, over PocketSphinx. Safe on any thread.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Backend {

struct Recognised {
    std::string phrase;    // as it was given
    float confidence = 0;  // up to 1
};

// Nothing when nobody speaks, or none of the phrases fits. Those with a word that the model's dictionary lacks are
// never recognised. Throws std::runtime_error when the model is not there.
std::optional<Recognised> Recognise(const std::filesystem::path& model, std::span<const std::int16_t> recording,
                                    const std::vector<std::string>& phrases);

std::string PlainWords(std::string_view phrase);  // "Where's my bike?" is "where's my bike"

}  // namespace Backend
