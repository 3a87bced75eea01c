/*
 * Supplies the animated skeletons of the bosses, and their voices where they have one. Download
 * fetches the files of a boss, builds them once the last has come and keeps the result under the
 * boss's id_name; ApplySkeletonAsset then puts it on a view, or a default if nothing is held. Both
 * are joined only by that store, which Flush empties when the last reference goes. The mock has no
 * downloads and picks from a fixed list of monsters.
 */
#include "cardmission/bosses/boss_manager.h"
#include "cardmission/bosses/boss_view.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossManager_Impl,
    singletonModule(),
    inject<&T::imageDownloader, &T::audioDownloader, &T::textDownloader>(CacheNames::Boss),
    inject<&T::audioRepository>(),
    property<&T::defaultAsset, &T::defaultSkinName>(),
    providesSingleton<&T::ProvideBossManager>())
DESCRIBE(BossManager_Mock, singletonModule(), property<&T::monsters>(), providesSingleton<&T::ProvideBossManager>())

struct BossManager_Impl::Files {
    int pending = 0;
    Ref<Sprite> picture;
    std::string skeleton, atlas;
    Ref<AudioClip> clip;
    std::string configuration;
};

void BossManager_Impl::Download(const Ref<BossModel>& boss, OnReady onReady) {
    // A boss that is held is answered at once, so onReady may run before Download returns.
    if (const auto held = assets.find(boss->id_name); held != assets.end()) {
        RegisterVoice(boss->id_name, std::exchange(held->second, {.skeleton = held->second.skeleton}));
        return onReady(boss);
    }
    const std::optional<AudioSpriteConfig> voice = boss->GetSpriteConfig();
    // Picture, skeleton and atlas make three, and a voice adds its configuration and clip. The
    // full number is set before the first request, so an early answer cannot bring it to zero too
    // soon.
    const auto files = std::make_shared<Files>(Files{.pending = voice ? 5 : 3});
    const auto arrive = Guarded(*this, [this, boss, onReady, files] {
        if (--files->pending > 0) return;
        // onReady follows even if nothing could be built; the view then gets the default asset.
        Build(*boss, *files);
        onReady(boss);
    });
    const auto text = [=](std::string Files::*file) {
        // The content is stored before it is counted, because the last arrival builds from all
        // files at once.
        return [=](const std::string& content) { (*files).*file = content, arrive(); };
    };
    const auto asset = [=]<class Asset>(Ref<Asset> Files::*file) {
        return [=](const std::string&, const Ref<Asset>& content) { (*files).*file = content, arrive(); };
    };

    // A boss named Monster001 has Monster001.png, .json and .atlas below its version_url, while
    // the voice brings complete addresses of its own.
    const std::string address = FormatText("{0}/{1}", boss->version_url, boss->id_name);
    imageDownloader->GetImage(address + ".png", *node, asset(&Files::picture));
    textDownloader->GetText(address + ".json", text(&Files::skeleton));
    textDownloader->GetText(address + ".atlas", text(&Files::atlas));
    if (!voice) return;
    textDownloader->GetText(voice->config_url, text(&Files::configuration));
    audioDownloader->GetAudioClip(voice->audio_url, *node, asset(&Files::clip));
}

void BossManager_Impl::Build(const BossModel& boss, const Files& files) {
    Skeletons& skeletons = node->stage.Shared<Skeletons>();
    SkeletonLite built;
    built.skeleton = skeletons.Build(boss.id_name, files.picture, files.atlas, files.skeleton, boss.default_scale);
    if (built.skeleton->name != boss.id_name) return;  // its files are missing or broken; the next visit tries again
    if (files.clip) {
        built.clip = Make<AudioClip>(boss.id_name + "-sprite-clip", *files.clip, 0, files.clip->Format().count);
        built.configuration = files.configuration;
    }
    // Has to come before the next line, which moves the entry away.
    RegisterVoice(boss.id_name, built);
    assets[boss.id_name] = std::move(built);
}

void BossManager_Impl::RegisterVoice(const std::string& id_name, const SkeletonLite& entry) {
    if (!entry.clip || entry.configuration.empty()) return;
    AudioSpriteDataSource& source = node->AddChild(id_name).Add<AudioSpriteDataSource>();
    // Remembered even if Initialize fails, since Flush must destroy the node in either case. Only
    // a source that could be initialized is registered.
    audioSprites.push_back(source);
    if (source.Initialize(id_name + "-audio-sprite", entry.clip, entry.configuration))
        audioRepository->Register(source);
}

void BossManager_Impl::ApplySkeletonAsset(SkeletonGraphic& view, const Ref<BossModel>& boss,
                                          std::string_view animationInitialState) {
    const auto held = boss ? assets.find(boss->id_name) : assets.end();
    const bool isHeld = held != assets.end();
    // A view can be used for several bosses: the component is added once, but its model is set
    // each time, also to null.
    if (!view.node->Get<BossSoundEvent>()) view.node->Add<BossSoundEvent>();
    view.node->Get<BossSoundEvent>()->model = boss;

    view.asset = isHeld ? held->second.skeleton : node->stage.Shared<Skeletons>().Find(defaultAsset);
    // A held skeleton without this skin leaves the view's initialSkin as it was; the default asset
    // gets the default skin name.
    if (view.asset->data.FindSkin("Boss"))
        view.initialSkin = "Boss";
    else if (!isHeld)
        view.initialSkin = defaultSkinName;
    if (!animationInitialState.empty()) view.startingAnimation = animationInitialState;
    // Comes last, after asset, skin and starting animation have been chosen.
    view.Initialize();
}

void BossManager_Impl::RemoveReference() {
    // Going from 1 to 0 empties the store; one removal more only logs the error and does not flush
    // again.
    if (--referenceCount == 0) Flush();
    if (referenceCount < 0) logger->Error("You're removing more references than you added");
}

void BossManager_Impl::Flush() {
    imageDownloader->Flush();
    audioDownloader->Flush();
    textDownloader->Flush();
    assets.clear();
    // A source may be gone already, together with its node, so each is checked.
    for (const Ref<AudioSpriteDataSource>& source : std::exchange(audioSprites, {}))
        if (source) source->node->Destroy();
}

void BossManager_Mock::ApplySkeletonAsset(SkeletonGraphic& view, const Ref<BossModel>& boss,
                                          std::string_view animationInitialState) {
    constexpr std::string_view names[] = {"Monster001", "Monster002", "Monster003"};
    constexpr std::string_view skins[] = {"Monster-DB", "Monster-MA", "Monster-SC"};
    // Names and skins belong together by position: Monster002 has index 1 and the skin Monster-MA.
    // An unknown name or a null boss gives 3, one past the end, and falls back to the first
    // monster.
    const auto index = static_cast<std::size_t>(std::ranges::find(names, boss ? boss->id_name : "") - names);
    const bool isKnown = index < std::size(names);

    if (!isKnown && boss && view.asset) view.asset->scale = boss->default_scale;
    // The list must hold a monster for each known name, in the same order, or at() throws.
    view.asset = monsters.at(isKnown ? index : 0);
    view.initialSkin = isKnown ? skins[index] : "default";
    if (isKnown) view.asset->scale = 0.005f;
    if (!animationInitialState.empty()) view.startingAnimation = animationInitialState;
    view.Initialize();
}

}  // namespace Kelmo::App::CardMission
