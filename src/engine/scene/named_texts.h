// The texts of one kind of file, by their names without the extension. A file is read when it is asked for.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

class NamedTexts {
public:
    explicit NamedTexts(std::string extension) : extension(std::move(extension)) {}

    // A text hides a file of its name, and a later folder an earlier one. Below a folder, no two may be named alike.
    void AddFolder(const std::filesystem::path&);
    void Add(const std::string& name, std::string text) { given[name] = std::move(text); }

    std::optional<std::string> Find(const std::string& name) const;
    std::vector<std::string> Names() const;  // sorted

private:
    using Files = std::multimap<std::string, std::string>;  // their paths, by "name.extension"
    static const Files& FilesIn(const std::filesystem::path& folder);

    std::string extension;
    std::vector<const Files*> folders;  // the last one added comes first
    std::map<std::string, std::string> given;
};

}  // namespace Engine
