// The last level of all caches. What fails for want of a connection waits until the user chooses "Retry" or "Stop",
// unless it can be done without.
#pragma once

#include "net/assets/audio_request_manager.h"
#include "net/assets/downloaders.h"
#include "net/assets/sprite_request_manager.h"
#include "net/hud/screen_hud.h"
#include "net/hud/spinner_model.h"

namespace Kelmo {

template <class RequestManager, class Asset>
class InternetDownloader : public Object {
public:
    using Answer = std::function<void(const std::string& url, const Ref<Asset>&)>;

protected:
    InternetDownloader(SmartLogger&, Ref<RequestManager>, Ref<IScreenHUD_UI>, Ref<SpinnerModel>);
    void Get(const std::string& url, Answer, Offline);

    SmartLogger& logger;
    const Ref<RequestManager> manager;

private:
    struct ErroredRequest {
        std::string url;
        Answer callback;
    };

    void OnReply(const std::string& url, int status, const Ref<Asset>&, const Answer&, Offline);
    void OnHudUXRetry();
    void OnHudUXAbort();  // a page shows itself without them

    const Ref<IScreenHUD_UI> hudUX;
    const Ref<SpinnerModel> spinnerModel;
    std::vector<ErroredRequest> erroredRequests;
    int stops = 0;  // how often the user has said "Stop"
};

class InternetImageDownloader : public InternetDownloader<SpriteRequestManager, Sprite>,
                                public IFallbackImageDownloader {
    DESCRIBED
public:
    InternetImageDownloader(Ref<SpriteRequestManager>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<SpinnerModel>);

    void GetImage(const std::string& url, OnSprite, Offline) override;
    void Flush() override { manager->Flush(); }
    void ReleaseImageImmediate(const std::string&) override {}
    void Download(const Ref<Batch>&) override;  // throws: only levels that keep something can get it ready
};

class InternetAudioDownloader : public InternetDownloader<AudioRequestManager, AudioClip>,
                                public IFallbackAudioDownloader {
    DESCRIBED
public:
    InternetAudioDownloader(Ref<AudioRequestManager>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<SpinnerModel>);

    void GetAudioClip(const std::string& url, OnAudioClip answer, Offline offline) override {
        Get(url, std::move(answer), offline);
    }
    void ReleaseAudio(const std::string&) override {}
    void Download(const Ref<Batch>&) override;  // throws, likewise
};

}  // namespace Kelmo
