#include "engine/scene/named_texts.h"

#include <dirent.h>

#include <fstream>
#include <memory>
#include <set>
#include <sstream>

namespace Engine {

// The standard library's iterator takes several times as long, which would show in the app's start.
static void ListFiles(const std::string& folder, std::multimap<std::string, std::string>& files) {
    const std::unique_ptr<DIR, int (*)(DIR*)> listing(opendir(folder.c_str()), closedir);
    while (const dirent* const entry = listing ? readdir(listing.get()) : nullptr) {
        const std::string_view name = entry->d_name;
        if (name.starts_with('.') || name.ends_with(".h") || name.ends_with(".cpp")) continue;
        const std::string path = folder + '/' + entry->d_name;
        if (entry->d_type == DT_DIR || (entry->d_type == DT_UNKNOWN && std::filesystem::is_directory(path)))
            ListFiles(path, files);
        else
            files.emplace(name, path);
    }
}

const NamedTexts::Files& NamedTexts::FilesIn(const std::filesystem::path& folder) {
    static std::map<std::filesystem::path, Files> known;
    const auto [entry, isNew] = known.try_emplace(folder);
    if (isNew) ListFiles(folder, entry->second);
    return entry->second;
}

void NamedTexts::AddFolder(const std::filesystem::path& folder) { folders.insert(folders.begin(), &FilesIn(folder)); }

std::optional<std::string> NamedTexts::Find(const std::string& name) const {
    if (const auto text = given.find(name); text != given.end()) return text->second;
    const std::string file = name + extension;
    for (const Files* files : folders) {
        if (files->count(file) > 1) throw std::runtime_error("there are two files called " + file);
        if (const auto found = files->find(file); found != files->end())
            return (std::ostringstream() << std::ifstream(found->second).rdbuf()).str();
    }
    return std::nullopt;
}

std::vector<std::string> NamedTexts::Names() const {
    std::set<std::string> names;
    for (const auto& [name, text] : given) names.insert(name);
    for (const Files* files : folders)
        for (const auto& [file, path] : *files)
            if (file.ends_with(extension)) names.insert(file.substr(0, file.size() - extension.size()));
    return {names.begin(), names.end()};
}

}  // namespace Engine
