#include "engine/files/resources.h"

#include "engine/files/files.h"

namespace Engine {

void Resources::AddFolder(const std::filesystem::path& folder) { folders.insert(folders.begin(), folder); }

void Resources::Add(const std::string& name, const Json& document) { added[name + ".json"] = ToText(document); }

std::optional<std::string> Resources::Text(const std::string& file) const {
    if (const auto found = added.find(file); found != added.end()) return found->second;
    for (const std::filesystem::path& folder : folders)
        if (auto text = ReadFile(folder / file)) return text;
    return {};
}

std::optional<Json> Resources::Document(const std::string& name) const {
    const auto text = Text(name + ".json");
    if (!text) return {};
    try {
        return Json::parse(*text);
    } catch (const Json::exception& error) {
        throw std::runtime_error(name + ".json: " + error.what());
    }
}

void Resources::Fill(Object& object, const std::string& name) const {
    const auto document = Document(name);
    if (!document) throw std::runtime_error("the app lacks " + name + ".json");
    for (const std::string& fault : Engine::Fill(object, *document)) throw std::runtime_error(name + ".json: " + fault);
}

}  // namespace Engine
