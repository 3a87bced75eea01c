// The models of a stage, by name: stage.Shared<Models>(). One stays in memory as long as somebody holds it.
#pragma once

#include "engine/models/model_3d.h"
#include "engine/scene/stage.h"

namespace Engine {

using ModelHandle = std::shared_ptr<const Model3D>;

class Models {
public:
    explicit Models(Stage& stage) : stage(stage) {}

    std::filesystem::path folder;  // "avatars/frog" is the file frog.glb in its folder avatars

    ModelHandle Find(const std::string& name);  // throws std::invalid_argument where it cannot be read
    bool IsInMemory(const std::string& name) const { return Known(name) != nullptr; }

    // Reads it beside the frames, and calls in a later one.
    struct Loaded {
        ModelHandle model;
        std::string fault;  // where there is no model
    };
    void Load(const std::string& name, std::function<void(Loaded)> done);

private:
    ModelHandle Known(const std::string& name) const;

    Stage& stage;
    std::map<std::string, std::weak_ptr<const Model3D>> known;
};

void Read(const Setting&, ModelHandle&);  // its name

}  // namespace Engine
