// Pictures and sounds straight from the network, anew each time: for scenes that have no caches. Components can ask for
// one by its address; everything else throws.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/http/http.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class ImageDownloader : public BehaviourV2, public IImageDownloader {
    DESCRIBED
public:
    void GetImage(const std::string& url, const Ref<Node>& go, OnSprite) override;

    Ref<Sprite> GetImage(const std::string& url) override;
    void Download(const Ref<Batch>&) override;
    void ReleaseImage(const std::string& url) override;
    void ReleaseImageImmediate(const std::string& url) override;
    void Flush() override;

private:
    Ref<Http> http;
};

class AudioDownloader : public BehaviourV2, public IAudioDownloader {
    DESCRIBED
public:
    void GetAudioClip(const std::string& url, const Ref<Node>& go, OnAudioClip) override;

    Ref<AudioClip> GetAudioClip(const std::string& url) override;
    void Download(const Ref<Batch>&) override;
    void ReleaseAudio(const std::string& url) override;
    void Flush() override;

private:
    Ref<Http> http;
};

}  // namespace Kelmo
