#include "net/data/base_api_manager.h"

namespace Kelmo {

BaseAPIManager::BaseAPIManager(Ref<ScreenHUD> hud, Ref<IApiService> api, Ref<IImageDownloader> images,
                               Ref<IAudioDownloader> sounds)
    : screenHUD(std::move(hud)), apiService(std::move(api)), imageDownloader(std::move(images)),
      audioDownloader(std::move(sounds)) {}

void BaseAPIManager::GET(const Ref<GETRequest>& request) {
    Begin(*request);
    apiService->GET(request);
}

void BaseAPIManager::POST(const Ref<POSTRequest>& request) {
    Begin(*request);
    apiService->POST(request);
}

void BaseAPIManager::Begin(Request& request) {
    screenHUD->BeginTransaction(request.transactionID);
    request.onSuccess = [this, receive = request.onSuccess, key = request.transactionID,
                         assets = request.assetInfos](Json& reply) {
        const auto kept = std::make_shared<Json>(std::move(reply));
        Fetch(assets, *kept, [this, receive, key, kept] {
            if (receive) receive(*kept);
            screenHUD->EndTransaction({key});
        });
    };
}

static void GetUrls(const Json& content, const std::vector<std::string>& keys, std::vector<std::string>& urls) {
    if (content.is_array())
        for (const Json& item : content) GetUrls(item, keys, urls);
    if (!content.is_object()) return;
    for (const std::string& key : keys)
        if (const auto url = content.find(key); url != content.end() && url->is_string()) urls.push_back(*url);
}

static std::vector<std::string> Urls(const std::vector<AssetInfo>& assets, std::vector<std::string> AssetInfo::*keys,
                                     const Json& reply) {
    std::vector<std::string> urls;
    for (const AssetInfo& info : assets) {
        if (info.list_key.empty()) GetUrls(reply, info.*keys, urls);
        if (const auto list = reply.find(info.list_key); list != reply.end()) GetUrls(*list, info.*keys, urls);
    }
    return urls;
}

template <class Downloader>
static void Download(const Ref<Downloader>& downloader, const std::vector<std::string>& urls,
                     const Batch::Callback& done) {
    if (!downloader) return done();
    const auto batch = Make<Batch>(urls, done);
    if (!batch->urls.empty()) downloader->Download(batch);
}

void BaseAPIManager::Fetch(const std::vector<AssetInfo>& assets, const Json& reply,
                           const std::function<void()>& finish) {
    const auto done = [left = std::make_shared<int>(2), finish] {
        if (--*left == 0) finish();
    };
    Download(audioDownloader, Urls(assets, &AssetInfo::audio_url_keys, reply), done);
    Download(imageDownloader, Urls(assets, &AssetInfo::image_url_keys, reply), done);
}

}  // namespace Kelmo
