// Loads one of the app's avatars by its name, and makes a figure of it below its own node.
#pragma once

#include "core/engine.h"
#include "engine/models/models.h"

namespace Kelmo {

class AssetAddressSelector : public Component {
    DESCRIBED
public:
    static constexpr const char* defaultAvatar = "default";

    // Takes away the present figure. Every request is answered in a later frame, with null where it has failed. The
    // figure of one that has been overtaken by then is its receiver's to destroy.
    using Callback = std::function<void(const Ref<Node>& instance)>;
    void LoadAsset(const std::string& pathID, Callback assetLoadDoneCallback);
    void UnloadCachedAsset();

private:
    struct Handle {
        Models::Loaded figure, clips;
    };

    Ref<Node> OnLoadDone(const Handle&, int request);

    Handle activeHandle;
    Ref<Node> instance;
    int latestRequest = 0;
};

}  // namespace Kelmo
