// Scenes: the large parts of an app, of which usually one is there at a time. Each is a template; its node
// lies right under the root.
#pragma once

#include "engine/scene/node.h"

#include <functional>

namespace Engine {

class Scenes {
public:
    explicit Scenes(Stage& stage) : stage(stage) {}

    // All happens at the end of the frame. `then` hears whether there is such a scene.
    void Load(const std::string& name, std::function<void(bool)> then = nullptr);  // in place of all others
    void Add(const std::string& name, std::function<void(bool)> then = nullptr);   // beside them
    void Unload(const std::string& name);

    void Keep(Node&);  // moves the node to the root, where it survives all scenes

private:
    void Open(const std::string& name, const std::function<void(bool)>& then);

    Stage& stage;
    std::vector<Ref<Node>> kept;
};

}  // namespace Engine
