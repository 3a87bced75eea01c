// How English words sound, as the dictionary of a model of speech has it.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

std::string PlainWords(std::string_view phrase);  // "Where's my bike?" is "where's my bike"

class Pronunciations {
public:
    explicit Pronunciations(const std::filesystem::path& file);  // throws std::runtime_error when it is not there

    // "G UH D", and the other ways to say it; none for a word that the dictionary lacks.
    const std::vector<std::string>& Of(const std::string& word);

    bool CanBeSaid(std::string_view phrase);
    double Likeness(std::string_view phrase, std::string_view other);  // the part of their sounds that agrees

private:
    std::vector<std::string> SoundsOf(std::string_view phrase);

    std::string dictionary;  // lines of "word SOUNDS", and of "word(2) SOUNDS" for other ways to say it
    std::map<std::string, std::vector<std::string>> found;
};

}  // namespace Backend
