// The skeletons and voices of bosses: downloaded once, and kept while anything that shows a boss holds a reference.
#pragma once

#include "cardmission/models/boss_model.h"
#include "core/audio/audio_sprite_data_source.h"
#include "engine/skeleton/skeleton_graphic.h"
#include "net/assets/downloaders.h"

namespace Kelmo::App::CardMission {

class IBossManager {
public:
    using OnReady = std::function<void(const Ref<BossModel>&)>;

    virtual ~IBossManager() = default;

    // Shows the default monster for a boss that has not been downloaded, or is null.
    virtual void ApplySkeletonAsset(SkeletonGraphic& view, const Ref<BossModel>&,
                                    std::string_view animationInitialState = {}) = 0;
    virtual void Download(const Ref<BossModel>&, OnReady) = 0;  // calls once, also when files are missing
    virtual void AddReference() = 0;
    virtual void RemoveReference() = 0;
};

class BossManager_Impl : public BehaviourV2, public IBossManager {
    DESCRIBED
public:
    Ref<IBossManager> ProvideBossManager() { return {this, Block()}; }

    void ApplySkeletonAsset(SkeletonGraphic&, const Ref<BossModel>&, std::string_view animationInitialState) override;
    void Download(const Ref<BossModel>&, OnReady) override;
    void AddReference() override { ++referenceCount; }
    void RemoveReference() override;

private:
    struct SkeletonLite {
        Ref<SkeletonAsset> skeleton;
        Ref<AudioClip> clip;  // with its configuration, until the voice has been registered again
        std::string configuration;
    };
    struct Files;

    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }
    void Build(const BossModel&, const Files&);
    void RegisterVoice(const std::string& id_name, const SkeletonLite&);
    void Flush();

    Ref<IImageDownloader> imageDownloader;
    Ref<IAudioDownloader> audioDownloader;
    Ref<ITextDownloader> textDownloader;
    Ref<IAudioclipRepository> audioRepository;
    std::string defaultAsset, defaultSkinName;  // read only when it is needed

    int referenceCount = 0;
    std::map<std::string, SkeletonLite> assets;
    std::vector<Ref<AudioSpriteDataSource>> audioSprites;
};

// For scenes without a network: three monsters that come with the app.
class BossManager_Mock : public BehaviourV2, public IBossManager {
    DESCRIBED
public:
    Ref<IBossManager> ProvideBossManager() { return {this, Block()}; }

    void ApplySkeletonAsset(SkeletonGraphic&, const Ref<BossModel>&, std::string_view animationInitialState) override;
    void Download(const Ref<BossModel>& boss, OnReady onReady) override { onReady(boss); }
    void AddReference() override {}
    void RemoveReference() override {}

private:
    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }

    std::vector<Ref<SkeletonAsset>> monsters;
};

}  // namespace Kelmo::App::CardMission
