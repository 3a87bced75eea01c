// One level of a cache for pictures and sounds. What it is asked to fetch arrives when the test says so.
//
//     const auto cache = Make<TestCache>();
//     app.graph.Provide<IAudioDownloader>(cache, "Questions");
#pragma once

#include "engine/objects/describe.h"
#include "net/assets/downloaders.h"

#include <set>

namespace Kelmo {

class TestCache : public Object,
                  public IImageDownloader,
                  public IAudioDownloader,
                  public IFallbackImageDownloader,
                  public IFallbackAudioDownloader {
    DESCRIBED
public:
    std::function<void(const std::string& url)> whenAsked = [](const std::string&) {};  // for what is not there
    std::set<std::string> files;                                                        // that are there
    bool isFast = false;                                                                // nobody waits for anything
    void Arrive();  // all that has been asked for by now
    void Fail();    // likewise

    void Download(const Ref<Batch>&) override;
    Ref<Sprite> GetImage(const std::string& url) override;
    Ref<AudioClip> GetAudioClip(const std::string& url) override;
    void GetImage(const std::string& url, const Ref<Node>&, OnSprite tell) override { tell(url, GetImage(url)); }
    void GetImage(const std::string& url, OnSprite tell, Offline) override { tell(url, GetImage(url)); }
    void GetAudioClip(const std::string& url, const Ref<Node>&, OnAudioClip tell) override {
        tell(url, GetAudioClip(url));
    }
    void GetAudioClip(const std::string& url, OnAudioClip tell, Offline) override { tell(url, GetAudioClip(url)); }
    void ReleaseImage(const std::string& url) override { files.erase(url); }
    void ReleaseImageImmediate(const std::string& url) override { files.erase(url); }
    void ReleaseAudio(const std::string& url) override { files.erase(url); }
    void Flush() override { files.clear(); }

private:
    std::vector<std::pair<std::string, Ref<Batch>>> underWay;
};

}  // namespace Kelmo
