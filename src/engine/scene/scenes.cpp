#include "engine/scene/scenes.h"
#include "engine/objects/console.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

void Scenes::Load(const std::string& name, std::function<void(bool)> then) {
    stage.AtEndOfFrame([=, this] {
        for (const Ref<Node>& node : std::vector(stage.Root().Children()))
            if (!std::ranges::count(kept, node)) node->DestroyNow();
        Open(name, then);
    });
}

void Scenes::Add(const std::string& name, std::function<void(bool)> then) {
    stage.AtEndOfFrame([=, this] { Open(name, then); });
}

void Scenes::Open(const std::string& name, const std::function<void(bool)>& then) {
    Ref<Node> scene;
    Attempt(name, [&] { scene = stage.templates.Instantiate(name, stage.Root()); });
    if (then) then(scene != nullptr);
}

void Scenes::Unload(const std::string& name) {
    for (const Ref<Node>& node : stage.Root().Children())
        if (node->name == name) node->Destroy();
}

void Scenes::Keep(Node& node) {
    node.MoveTo(stage.Root());
    kept.push_back(node);
}

}  // namespace Engine
