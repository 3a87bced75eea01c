#include "engine/models/models.h"
#include "engine/files/files.h"
#include "engine/scene/setting.h"

namespace Engine {

// Names come from servers, too: none leads out of the folder.
static Models::Loaded ReadNamed(const std::filesystem::path& folder, const std::string& name) try {
    const bool isInside = !name.starts_with('/') && name.find("..") == name.npos && name.find('\0') == name.npos;
    const std::optional<std::string> file = isInside ? ReadFile(folder / (name + ".glb")) : std::nullopt;
    if (!file) throw std::invalid_argument("there is no such file");
    return {std::make_shared<const Model3D>(ReadModel(*file)), {}};
} catch (const std::invalid_argument& error) {
    return {nullptr, "the model " + name + " cannot be read: " + error.what()};
}

ModelHandle Models::Known(const std::string& name) const {
    const auto found = known.find(name);
    return found == known.end() ? nullptr : found->second.lock();
}

ModelHandle Models::Find(const std::string& name) {
    if (const ModelHandle model = Known(name)) return model;
    const auto [model, fault] = ReadNamed(folder, name);
    if (!model) throw std::invalid_argument(fault);
    known[name] = model;
    return model;
}

void Models::Load(const std::string& name, std::function<void(Loaded)> done) {
    const auto read = [folder = folder, name, model = Known(name)] {
        return model ? Loaded{model, {}} : ReadNamed(folder, name);
    };
    stage.workers.Run(read, [this, name, done = std::move(done)](Loaded loaded) {
        if (const ModelHandle earlier = Known(name)) loaded = {earlier, {}};
        if (loaded.model) known[name] = loaded.model;
        done(std::move(loaded));
    });
}

void Read(const Setting& setting, ModelHandle& target) {
    target = setting.scope.stage.Shared<Models>().Find(std::string(setting.text));
}

}  // namespace Engine
