#include "net/assets/sprite_request_manager.h"

namespace Kelmo {

DESCRIBE(SpriteRequestManager)

SpriteRequestManager::SpriteRequestManager(Ref<INetworkManager> manager, IMetricManager& metrics, Sprites& sprites)
    : manager(std::move(manager)), metrics("sprite", metrics), sprites(sprites) {}

void SpriteRequestManager::GET(const std::string& url, OnComplete onComplete) {
    metrics.Request();
    const auto request = Make<DataRequest>();
    request->url = url;
    request->requestType = DataRequest::RequestType::Image;
    request->onComplete = [this](DataRequest& request, DataResponse& response) { Response(request, response); };
    inProgressRequests.push_back({request, std::move(onComplete)});
    manager->Execute(request);
}

void SpriteRequestManager::Response(DataRequest& request, DataResponse& response) {
    metrics.Response(response.ResponseCode);
    const auto entry =
        std::ranges::find(inProgressRequests, &request, [](const InProgress& one) { return one.request.Get(); });
    const auto finish = Guarded(*this, [this, url = request.url, code = response.ResponseCode,
                         onComplete = std::move(entry->onComplete)](const Ref<Sprite>& sprite) {
        Finish(url, code, sprite, onComplete);  // the scene may have ended meanwhile
    });
    inProgressRequests.erase(entry);
    if (response.ResponseCode != 200) return finish(nullptr);  // an error page is no picture
    sprites.Load(request.url, std::move(response.ResponseText), finish);
}

void SpriteRequestManager::Finish(const std::string& url, int code, const Ref<Sprite>& sprite,
                                  const OnComplete& onComplete) {
    onComplete(url, code, sprite);
    metrics.Success();
}

void SpriteRequestManager::Flush() {
    std::erase_if(inProgressRequests, [](const InProgress& one) {
        if (one.request->Status != RequestStatus::Downloading) return false;
        one.request->Abort();
        return true;
    });
}

}  // namespace Kelmo
