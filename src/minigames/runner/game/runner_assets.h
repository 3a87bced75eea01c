// What the runner's scene shares with those who host it.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "engine/world/world_camera.h"

namespace Kelmo::Runner {

class RunnerGameManager : public Asset {
    DESCRIBED
public:
    using Loaded = std::function<void(const Ref<Node>& avatar)>;

    void OnAvatarLoad(const std::string& avatar, const Loaded& callback) {
        SelectedAvatar = avatar;
        avatarLoad(avatar, callback);
    }

    std::string SelectedAvatar = "default";
    Event<const std::string&, const Loaded&> avatarLoad;
};

class RunnerGameData : public Asset {
    DESCRIBED
public:
    Weak<WorldCamera> camera;  // of the present run
};

}  // namespace Kelmo::Runner
