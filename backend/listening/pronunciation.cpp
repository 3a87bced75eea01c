#include "backend/listening/pronunciation.h"

#include "engine/files/files.h"

#include <algorithm>
#include <iterator>
#include <numeric>
#include <sstream>

namespace Backend {

std::string PlainWords(std::string_view phrase) {
    std::string words;
    for (const unsigned char letter : phrase) {
        if (std::isalnum(letter) || letter == '\'' || letter > 127)
            words += static_cast<char>(std::tolower(letter));
        else if (!words.empty() && words.back() != ' ')
            words += ' ';
    }
    if (words.ends_with(' ')) words.pop_back();
    return words;
}

static std::vector<std::string> Split(const std::string& text) {
    std::istringstream parts(text);
    return {std::istream_iterator<std::string>(parts), {}};
}

// How many sounds have to be put in, left out or replaced to make one of the other.
static std::size_t Edits(const std::vector<std::string>& from, const std::vector<std::string>& to) {
    std::vector<std::size_t> edits(to.size() + 1);
    std::iota(edits.begin(), edits.end(), 0);
    for (const std::string& sound : from) {
        std::size_t before = edits[0]++;
        for (std::size_t i = 0; i < to.size(); ++i) {
            const std::size_t replaced = before + (sound != to[i]);
            before = edits[i + 1];
            edits[i + 1] = std::min({replaced, before + 1, edits[i] + 1});
        }
    }
    return edits.back();
}

Pronunciations::Pronunciations(const std::filesystem::path& file) : dictionary(Engine::ReadFile(file).value_or("")) {
    if (dictionary.empty()) throw std::runtime_error("there is no dictionary " + file.string());
}

// Loading the whole dictionary would take longer than all the rest.
const std::vector<std::string>& Pronunciations::Of(const std::string& word) {
    const auto [entry, isNew] = found.try_emplace(word);
    std::vector<std::string>& ways = entry->second;
    if (!isNew) return ways;
    constexpr std::size_t nearby = 1000;  // between two ways to say "read" stands "read's"
    std::string name = word;
    std::string_view lines = dictionary;
    for (std::size_t at; (at = lines.find('\n' + name + ' ')) != lines.npos;) {
        lines = lines.substr(at + name.size() + 2, nearby);
        ways.emplace_back(lines.substr(0, lines.find('\n')));
        name = word + "(" + std::to_string(ways.size() + 1) + ")";
    }
    return ways;
}

bool Pronunciations::CanBeSaid(std::string_view phrase) {
    const std::vector<std::string> words = Split(PlainWords(phrase));
    return !words.empty() && std::ranges::none_of(words, [this](const auto& word) { return Of(word).empty(); });
}

std::vector<std::string> Pronunciations::SoundsOf(std::string_view phrase) {
    std::string sounds;
    for (const std::string& word : Split(PlainWords(phrase)))
        if (!Of(word).empty()) sounds += Of(word).front() + ' ';
    return Split(sounds);
}

double Pronunciations::Likeness(std::string_view phrase, std::string_view other) {
    const std::vector<std::string> sounds = SoundsOf(phrase), others = SoundsOf(other);
    const std::size_t longest = std::max({sounds.size(), others.size(), std::size_t(1)});
    return 1 - double(Edits(sounds, others)) / double(longest);
}

}  // namespace Backend
