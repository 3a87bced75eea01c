#include "net/assets/internet_downloaders.h"

namespace Kelmo {

// ScreenHUD is there first, so that whoever waits hears of "Stop" before the pictures are given up, and leaves.
DESCRIBE(InternetImageDownloader,
    singleton(),
    constructor<T, Ref<SpriteRequestManager>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<SpinnerModel>>())

DESCRIBE(InternetAudioDownloader,
    singleton(),
    constructor<T, Ref<AudioRequestManager>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<SpinnerModel>>())

// ---- what both do ----

template <class RequestManager, class Asset>
InternetDownloader<RequestManager, Asset>::InternetDownloader(SmartLogger& logger, Ref<RequestManager> manager,
                                                              Ref<IScreenHUD_UI> hud, Ref<SpinnerModel> spinner)
    : logger(logger), manager(std::move(manager)), hudUX(std::move(hud)), spinnerModel(std::move(spinner)) {
    hudUX->Retry.Add(*this, [this] { OnHudUXRetry(); });
    hudUX->Abort.Add(*this, [this] { OnHudUXAbort(); });
}

template <class RequestManager, class Asset>
void InternetDownloader<RequestManager, Asset>::Get(const std::string& url, Answer answer, Offline offline) {
    const auto take = [this, answer, offline, before = stops](const std::string& url, int status, const auto& asset) {
        const bool isStopped = stops != before;  // the user must not have to say so again for each of them
        OnReply(url, status, asset, answer, isStopped ? Offline::GiveUp : offline);
    };
    manager->GET(url, Guarded(*this, take));
}

template <class RequestManager, class Asset>
void InternetDownloader<RequestManager, Asset>::OnReply(const std::string& url, int status, const Ref<Asset>& asset,
                                                        const Answer& answer, Offline offline) {
    if (status == 0 && offline == Offline::AskUser) {
        erroredRequests.push_back({url, answer});
        return hudUX->ChangeToErrored(0, Json::object());
    }
    if (status == 404 || status == 500) logger.Error("NetworkError \"{0}\" GET \"{1}\"", status, url);
    spinnerModel->End(url);
    answer(url, asset);
}

template <class RequestManager, class Asset>
void InternetDownloader<RequestManager, Asset>::OnHudUXRetry() {
    logger.Debug("Retrying {0} errored requests", erroredRequests.size());
    for (ErroredRequest& request : std::exchange(erroredRequests, {})) {
        spinnerModel->Begin(request.url);
        Get(request.url, std::move(request.callback), Offline::AskUser);
    }
}

template <class RequestManager, class Asset>
void InternetDownloader<RequestManager, Asset>::OnHudUXAbort() {
    logger.Debug("Aborting {0} asset request(s)", erroredRequests.size());
    ++stops;
    for (const ErroredRequest& request : std::exchange(erroredRequests, {})) request.callback(request.url, nullptr);
}

// ---- pictures ----

InternetImageDownloader::InternetImageDownloader(Ref<SpriteRequestManager> manager, Ref<ScreenHUD>,
                                                 Ref<IScreenHUD_UI> hud, Ref<SpinnerModel> spinner)
    : InternetDownloader(SmartLogger::GetLogger<InternetImageDownloader>(), std::move(manager), std::move(hud),
                         std::move(spinner)) {}

void InternetImageDownloader::GetImage(const std::string& url, OnSprite answer, Offline offline) {
    const auto check = [this, answer](const std::string& url, const Ref<Sprite>& sprite) {
        constexpr float mostPixels = 2048 * 2048;
        if (sprite && sprite->size.x * sprite->size.y > mostPixels)
            logger.Error("Downloaded an image larger than 2048x2048 \"({0}x{1}): {2}\"", sprite->size.x, sprite->size.y,
                         url);
        answer(url, sprite);
    };
    Get(url, check, offline);
}

void InternetImageDownloader::Download(const Ref<Batch>&) { throw std::logic_error("the network keeps no pictures"); }

// ---- sounds ----

InternetAudioDownloader::InternetAudioDownloader(Ref<AudioRequestManager> manager, Ref<ScreenHUD>,
                                                 Ref<IScreenHUD_UI> hud, Ref<SpinnerModel> spinner)
    : InternetDownloader(SmartLogger::GetLogger<InternetAudioDownloader>(), std::move(manager), std::move(hud),
                         std::move(spinner)) {}

void InternetAudioDownloader::Download(const Ref<Batch>&) { throw std::logic_error("the network keeps no sounds"); }

}  // namespace Kelmo
