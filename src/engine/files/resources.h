// Texts that come with the app, found by name in one of several folders, or given by whoever starts it.
#pragma once

#include "engine/objects/json.h"

#include <filesystem>
#include <optional>

namespace Engine {

class Resources : public RefTarget {
public:
    void AddFolder(const std::filesystem::path&);  // its files hide those of the folders before it
    void Add(const std::string& name, const Json& document);  // which hides those of all folders

    std::optional<std::string> Text(const std::string& file) const;
    std::optional<Json> Document(const std::string& name) const;  // "<name>.json"; throws when it is no JSON

    // Gives the object the values that stand in the document of that name. Throws when there is none.
    void Fill(Object&, const std::string& name) const;

private:
    std::vector<std::filesystem::path> folders;
    std::map<std::string, std::string> added;  // by the names of their files
};

}  // namespace Engine
