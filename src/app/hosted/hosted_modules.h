// What a game by itself gets in place of the app's services, and two components for trying its downloads.
#pragma once

#include "net/assets/plain_downloaders.h"

namespace Kelmo {

// The machine, and the canvas of the reduced scene.
class WebGLPlatformModule : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
};

class WebGLNetworkModule : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }

    Ref<IImageDownloader> ProvideImages() { return imageDownloader; }
    Ref<IImageDownloader> ProvideQuestionImages() { return imageDownloader; }
    Ref<IAudioDownloader> ProvideSounds() { return audioDownloader; }

    Ref<ImageDownloader> imageDownloader;
    Ref<AudioDownloader> audioDownloader;
};

// Shows the picture at that address.
class WebGLImageDownloader : public BehaviourV2 {
    DESCRIBED
    void OnStarted() override;

    Ref<IImageDownloader> imageDownloader;
    std::string url;
    Ref<Node> target;
};

// Plays the sound at that address.
class WebGLAudioDownloader : public BehaviourV2 {
    DESCRIBED
    void OnStarted() override;

    Ref<IAudioDownloader> audioDownloader;
    std::string url;
};

}  // namespace Kelmo
