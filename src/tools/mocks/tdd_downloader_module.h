// One cache for pictures, one for sounds and one for texts, under all the names that the app's caches have. So what a
// tester has fetched ahead is there for every component.
#pragma once

#include "core/behaviour_v2.h"
#include "net/assets/downloaders.h"

namespace Kelmo::TDD {

inline constexpr std::string_view testerCache = "ComponentTester";

class TDD_DownloaderModule : public BehaviourV2 {
    DESCRIBED

    void AfterAwake() override;

    Ref<IImageDownloader> Images() { return imageDownloader; }
    Ref<IFallbackImageDownloader> ImageFiles() { return imageDownloaderL2; }
    Ref<IAudioDownloader> Sounds() { return audioDownloader; }
    Ref<IFallbackAudioDownloader> SoundFiles() { return audioDownloaderL2; }
    Ref<ITextDownloader> Texts() { return textDownloader; }

    Ref<IImageDownloader> imageDownloader;
    Ref<IFallbackImageDownloader> imageDownloaderL2;
    Ref<IAudioDownloader> audioDownloader;
    Ref<IFallbackAudioDownloader> audioDownloaderL2;
    Ref<ITextDownloader> textDownloader;
};

}  // namespace Kelmo::TDD
