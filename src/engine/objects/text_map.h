// Texts by name, in the order in which the names were added: forms, headers, and what events report.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

class TextMap {
public:
    using Entry = std::pair<std::string, std::string>;

    TextMap() = default;
    TextMap(std::initializer_list<Entry> entries) {
        for (const auto& [name, text] : entries) (*this)[name] = text;
    }

    std::string& operator[](std::string_view name) {
        const auto found = std::ranges::find(entries, name, &Entry::first);
        return found != entries.end() ? found->second : entries.emplace_back(name, "").second;
    }
    const std::string* Find(std::string_view name) const {
        const auto found = std::ranges::find(entries, name, &Entry::first);
        return found != entries.end() ? &found->second : nullptr;
    }
    void Erase(std::string_view name) {
        std::erase_if(entries, [name](const Entry& entry) { return entry.first == name; });
    }
    void Clear() { entries.clear(); }
    bool IsEmpty() const { return entries.empty(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    friend bool operator==(const TextMap&, const TextMap&) = default;

private:
    std::vector<Entry> entries;
};

}  // namespace Engine
