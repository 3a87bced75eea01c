// Sounds, pictures and texts by their address: from memory, else from the disk, else from the network.
//
//     Use<RuntimeAudioController>().Load(url, Guarded(*this, [this](const Ref<AudioClip>& clip) { ... }));
//
// The callback gets null when there is none to be had. For what is in memory it comes at once.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/sound/audio_clip.h"
#include "junior/cache/runtime_asset_controller.h"

namespace Kelmo::Junior {

class RuntimeAudioController : public RuntimeAssetController<AudioClip> {
public:
    explicit RuntimeAudioController(Stage& stage) : RuntimeAssetController(stage, "RuntimeAudioController") {}

private:
    void Decode(const std::string& key, std::string bytes, Decoded) override;
    void ReportFailure(const std::string& url, bool wasDownloaded) const override;
};

class RuntimeImageController : public RuntimeAssetController<Sprite> {
public:
    explicit RuntimeImageController(Stage& stage) : RuntimeAssetController(stage, "RuntimeImageController") {}

    // A sprite that is in memory keeps its pivot. Without one, it stands on the middle of its lower edge.
    using RuntimeAssetController::Load;
    void Load(const std::string& url, Vec2 pivot, Loaded);

private:
    void Decode(const std::string& key, std::string bytes, Decoded) override;
    void ReportFailure(const std::string& url, bool wasDownloaded) const override;

    std::map<std::string, Vec2> pivots;  // by key
};

class RuntimeSvgController : public RuntimeAssetController<Sprite> {
public:
    explicit RuntimeSvgController(Stage& stage) : RuntimeAssetController(stage, "RuntimeSvgController") {}

private:
    void Decode(const std::string& key, std::string bytes, Decoded) override;
    void ReportFailure(const std::string& url, bool wasDownloaded) const override;
};

struct TextAsset {
    std::string text;
};

class RuntimeTextAssetController : public RuntimeAssetController<TextAsset> {
public:
    explicit RuntimeTextAssetController(Stage& stage) : RuntimeAssetController(stage, "RuntimeTextAssetController") {
        givesError = false;
    }

private:
    void Decode(const std::string& key, std::string bytes, Decoded) override;
    void ReportFailure(const std::string& url, bool wasDownloaded) const override;
};

}  // namespace Kelmo::Junior
