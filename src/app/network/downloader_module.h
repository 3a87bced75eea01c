// The caches for pictures, sounds and texts, by their names. Each is built when it is first asked for.
#pragma once

#include "core/behaviour_v2.h"
#include "net/assets/cache_names.h"
#include "net/assets/internet_downloaders.h"
#include "net/assets/l1_downloaders.h"
#include "net/assets/l2_downloaders.h"

namespace Kelmo {

class DownloaderModule : public BehaviourV2 {
    DESCRIBED
public:
    using Images = Ref<IImageDownloader>;
    using Sounds = Ref<IAudioDownloader>;
    using Texts = Ref<ITextDownloader>;
    using ImageFiles = Ref<IFallbackImageDownloader>;
    using SoundFiles = Ref<IFallbackAudioDownloader>;
    using Web = Ref<InternetImageDownloader>;
    using SoundWeb = Ref<InternetAudioDownloader>;

    // How much each keeps in memory, and how many files in which folder.
    Images provideImageCacheAvatar(Web web) { return InMemory(20, OnDisk(150, "AvatarCache", web)); }
    Images provideContentNavigationImage(Web web) { return InMemory(20, OnDisk(200, "NavigationImageCache", web)); }
    Sounds provideContentNavigationAudio(SoundWeb web) {
        return InMemory(20, OnDisk(100, "NavigationAudioCache", web));
    }
    Texts provideContentNavigationText() { return TextsOnDisk(10, "NavigationTextCache"); }
    Images provideImageCache20(Web web) { return InMemory(40, web); }
    Sounds provideAudioCache20(SoundWeb web) { return InMemory(40, web); }
    Images provideAchievementImage(Web web) { return InMemory(10, OnDisk(200, "Achievement", web)); }
    Images provideImageCache10(Web web) { return InMemory(10, web); }
    Images provideQuestionImage(Named<ImageFiles, "_QuestionsL2"> files) { return InMemory(20, ImageFiles(files)); }
    Sounds provideAudioQuestions(Named<SoundFiles, "_QuestionsL2"> files) { return InMemory(40, SoundFiles(files)); }
    ImageFiles provideQuestionImageL2(Web web) { return OnDisk(100, "QuestionsImage", web); }
    SoundFiles provideAudioQuestionsL2(SoundWeb web) { return OnDisk(100, "QuestionsAudio", web); }
    Images provideBossSprite(Web web) { return InMemory(3, OnDisk(5, "Boss/Sprite", web)); }
    Sounds provideBossAudio(SoundWeb web) { return InMemory(12, OnDisk(18, "Boss/Audio", web)); }
    Texts provideBossData() { return TextsOnDisk(13, "Boss/Data"); }

    static void ClearAssetCache(const Device&);  // before the caches are used

private:
    void AfterAwake() override;
    Routine Cleanup();

    Images InMemory(int cacheSize, ImageFiles next);
    Sounds InMemory(int cacheSize, SoundFiles next);
    ImageFiles OnDisk(int files, const char* folder, const Web&);
    SoundFiles OnDisk(int files, const char* folder, const SoundWeb&);
    Texts TextsOnDisk(int files, const char* folder);

    Ref<Device> device;
    std::vector<Ref<L1ImageDownloader>> l1ImageDownLoaders;
};

}  // namespace Kelmo
