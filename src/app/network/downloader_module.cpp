#include "app/network/downloader_module.h"

namespace Kelmo {

DESCRIBE(DownloaderModule,
    singletonModule(),
    inject<&T::device>(),
    providesSingleton<&T::provideImageCacheAvatar>(CacheNames::Avatar),
    providesSingleton<&T::provideContentNavigationImage>(CacheNames::Navigation),
    providesSingleton<&T::provideContentNavigationAudio>(CacheNames::Navigation),
    providesSingleton<&T::provideContentNavigationText>(CacheNames::Navigation),
    providesSingleton<&T::provideImageCache20>(CacheNames::Default),
    providesSingleton<&T::provideAudioCache20>(CacheNames::Default),
    providesSingleton<&T::provideAchievementImage>(CacheNames::Achievement),
    providesSingleton<&T::provideImageCache10>("ImageCache10"),
    providesSingleton<&T::provideQuestionImage>(CacheNames::Questions),
    providesSingleton<&T::provideAudioQuestions>(CacheNames::Questions),
    providesSingleton<&T::provideQuestionImageL2>(CacheNames::QuestionsL2),
    providesSingleton<&T::provideAudioQuestionsL2>(CacheNames::QuestionsL2),
    providesSingleton<&T::provideBossSprite>(CacheNames::Boss),
    providesSingleton<&T::provideBossAudio>(CacheNames::Boss),
    providesSingleton<&T::provideBossData>(CacheNames::Boss))

void DownloaderModule::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    Start(Cleanup());
}

Routine DownloaderModule::Cleanup() {
    for (;;) {
        co_await Seconds(30);
        for (const Ref<L1ImageDownloader>& images : l1ImageDownLoaders) images->FlushSecondary();
    }
}

template <class Level>
static Ref<Level> HearingStops(const Ref<Level>& level, IScreenHUD_UI& hud) {
    hud.Abort.Add(*level, [level = level.Get()] { level->WhenStopped(); });
    return level;
}

Ref<IImageDownloader> DownloaderModule::InMemory(int cacheSize, ImageFiles next) {
    const auto level = Make<L1ImageDownloader>(cacheSize, std::move(next), *device);
    return l1ImageDownLoaders.emplace_back(HearingStops(level, *graph->Get<IScreenHUD_UI>()));
}

Ref<IAudioDownloader> DownloaderModule::InMemory(int cacheSize, SoundFiles next) {
    const auto level = Make<L1AudioDownloader>(cacheSize, std::move(next), graph->Get<IAudioclipRepository>());
    return HearingStops(level, *graph->Get<IScreenHUD_UI>());
}

Ref<IFallbackImageDownloader> DownloaderModule::OnDisk(int files, const char* folder, const Web& web) {
    return Make<L2ImageDownloader>(files, device->facts.dataFolder / folder, node->stage.workers,
                                   graph->Get<IRoutineManager>(), web, bus);
}

Ref<IFallbackAudioDownloader> DownloaderModule::OnDisk(int files, const char* folder, const SoundWeb& web) {
    return Make<L2AudioDownloader>(files, device->facts.dataFolder / folder, node->stage.workers,
                                   graph->Get<IRoutineManager>(), web, bus);
}

Ref<ITextDownloader> DownloaderModule::TextsOnDisk(int files, const char* folder) {
    return Make<L2TextDownloader>(files, device->facts.dataFolder / folder, node->stage.workers,
                                  graph->Get<IRoutineManager>(), graph->Get<INetworkManager>("Asset"), bus);
}

void DownloaderModule::ClearAssetCache(const Device& device) {
    for (const char* folder : {"NavigationImageCache", "NavigationAudioCache", "NavigationTextCache", "AvatarCache",
                               "Achievement", "Tester", "Boss", "QuestionsImage", "QuestionsAudio"})
        std::filesystem::remove_all(device.facts.dataFolder / folder);
}

}  // namespace Kelmo
