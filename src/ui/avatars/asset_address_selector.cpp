/*
 * Loads the shared clips, then the avatar, and builds a figure from the two. Each unload raises a
 * request number, and a load keeps its figure only if the number is still its own when the answer
 * comes.
 */
#include "ui/avatars/asset_address_selector.h"
#include "core/smart_logger.h"
#include "engine/models/figure.h"

namespace Kelmo {

DESCRIBE(AssetAddressSelector, extends<Component>())

void AssetAddressSelector::LoadAsset(const std::string& pathID, Callback assetLoadDoneCallback) {
    const Models::Loaded clipsInUse = activeHandle.clips;  // held until they have been asked for again
    UnloadCachedAsset();
    const std::string address = "Essentials/Avatars/" + (pathID.empty() ? defaultAvatar : pathID);
    // The number is copied after the unload above has raised it. If this load holds 5 and another
    // makes it 6, the figure of 5 is handed over but not kept.
    const auto answer = [this, request = latestRequest, done = std::move(assetLoadDoneCallback)](const Handle& handle) {
        done(OnLoadDone(handle, request));
    };
    Models& models = node->stage.Shared<Models>();
    models.Load("Essentials/avatar-clips", Guarded(*this, [this, &models, address, answer](Models::Loaded clips) {
        models.Load(address, Guarded(*this, [=](Models::Loaded figure) { answer({figure, clips}); }));
    }));
}

void AssetAddressSelector::UnloadCachedAsset() {
    ++latestRequest;
    if (instance) std::exchange(instance, nullptr)->Destroy();
    activeHandle = {};
}

// Either part missing means null and one logged line with both faults.
Ref<Node> AssetAddressSelector::OnLoadDone(const Handle& handle, int request) {
    if (!handle.figure.model || !handle.clips.model) {
        SmartLogger::GetLogger<AssetAddressSelector>().Error("{0}{1}", handle.figure.fault, handle.clips.fault);
        return {};
    }
    const Ref<Node> made = node->stage.templates.Instantiate("avatar_figure", *node);
    made->Get<Figure>()->SetModel(handle.figure.model, handle.clips.model);
    if (request != latestRequest) return made;
    activeHandle = handle;
    return instance = made;
}

}  // namespace Kelmo
