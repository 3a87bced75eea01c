/*
 * Turns the bytes of each kind into an asset and logs what could not be had. A decoder answers
 * through `decoded`, and the askers wait until it does. Null makes the base class fetch a cached
 * file again, or report the failure of one that was just downloaded.
 */
#include "junior/cache/runtime_asset_controllers.h"
#include "engine/drawing/sprites.h"

namespace Kelmo::Junior {

void RuntimeAudioController::Decode(const std::string& key, std::string bytes, Decoded decoded) {
    // Runs on a worker with its own copy of the bytes. A format that cannot be read or a count of
    // 0 means that this is no sound.
    const auto isSound = [bytes] {
        try {
            return ReadFormat(bytes).count > 0;
        } catch (const std::runtime_error&) {
            return false;
        }
    };
    stage.workers.Run(isSound, [key, bytes, decoded](bool isOne) {
        decoded(isOne ? Make<AudioClip>(key, bytes) : nullptr);
    });
}

void RuntimeAudioController::ReportFailure(const std::string& url, bool) const {
    Log().Error("[RuntimeAudioController] Failed to download or decode audio: {0}", url);
}

void RuntimeImageController::Load(const std::string& url, Vec2 pivot, Loaded done) {
    // Set before loading, since Decode knows no more than the key.
    pivots[GenerateKey(url)] = pivot;
    Load(url, std::move(done));
}

void RuntimeImageController::Decode(const std::string& key, std::string bytes, Decoded decoded) {
    // Asks `contains` first, because pivots[key] alone would add an entry that looks like a chosen
    // pivot.
    const Vec2 pivot = pivots.contains(key) ? pivots[key] : Vec2{0.5f, 0};
    stage.Shared<Sprites>().Load(key, std::move(bytes), [pivot, decoded](const Ref<Sprite>& sprite) {
        if (sprite) sprite->pivot = pivot;
        decoded(sprite);
    });
}

void RuntimeImageController::ReportFailure(const std::string& url, bool) const {
    Log().Error("[RuntimeImageController] Failed to download texture2D: {0}", url);
}

void RuntimeSvgController::Decode(const std::string& key, std::string bytes, Decoded decoded) {
    stage.Shared<Sprites>().Load(key, std::move(bytes), std::move(decoded));
}

void RuntimeSvgController::ReportFailure(const std::string& url, bool wasDownloaded) const {
    Log().Error("[RuntimeSvgController] Failed to {0} SVG: {1}", wasDownloaded ? "parse" : "download", url);
}

void RuntimeTextAssetController::Decode(const std::string&, std::string bytes, Decoded decoded) {
    // Any bytes make a text, so this never gives null.
    decoded(Make<TextAsset>(TextAsset{std::move(bytes)}));
}

void RuntimeTextAssetController::ReportFailure(const std::string&, bool) const {
    Log().Info("[RuntimeTextController] Not getting textAssets from BE (yet)");
}

}  // namespace Kelmo::Junior
