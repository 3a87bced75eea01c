#include "engine/scene/words.h"

#include <stdexcept>

namespace Engine {

std::vector<std::string> WordsOf(std::string_view line) {
    std::vector<std::string> words;
    bool inWord = false, quoted = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        const char c = line[i];
        if (c == ' ' && !quoted) {
            inWord = false;
            continue;
        }
        if (c == '#' && !inWord) break;
        if (!std::exchange(inWord, true)) words.emplace_back();
        if (c == '"')
            quoted = !quoted;
        else if (c == '\\' && quoted && i + 1 < line.size())
            words.back() += line[++i] == 'n' ? '\n' : line[i];
        else
            words.back() += c;
    }
    if (quoted) throw std::invalid_argument("a quote is not closed");
    return words;
}

const Member* FindProperty(const ClassInfo& type, std::string_view key) {
    for (const Member& member : type.members) {
        if (member.role == Role::Property && member.text == key) return &member;
        const Member* inherited = member.role == Role::Base ? FindProperty(member.base(), key) : nullptr;
        if (inherited) return inherited;
    }
    return nullptr;
}

Assignment AssignmentOf(const std::string& word, const ClassInfo& type) {
    const std::size_t equals = word.find('=');
    const std::string key = word.substr(0, equals);
    const Member* property = FindProperty(type, key);
    if (!property) throw std::invalid_argument(std::string(type.name) + " has no property " + key);
    if (equals == std::string::npos) throw std::invalid_argument("write " + key + "=value");
    return {property, word.substr(equals + 1)};
}

}  // namespace Engine
