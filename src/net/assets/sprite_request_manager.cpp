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
    request->onComplete = [this, onComplete](DataRequest& request, DataResponse& response) {
        Response(request, response, onComplete);
    };
    inProgressRequests.push_back(request);
    manager->Execute(request);
}

void SpriteRequestManager::Response(DataRequest& request, DataResponse& response, const OnComplete& onComplete) {
    std::erase_if(inProgressRequests, [&](const Ref<DataRequest>& one) { return one.Get() == &request; });
    metrics.Response(response.ResponseCode);
    const auto finish = [this, url = request.url, code = response.ResponseCode, onComplete](const Ref<Sprite>& sprite) {
        if (sprite) sprite->name = url;
        onComplete(url, code, sprite);
        metrics.Success();
    };
    if (response.ResponseCode != 200) return finish(nullptr);  // an error page is no picture
    sprites.Load(std::move(response.ResponseText), finish);
}

void SpriteRequestManager::Flush() {
    for (const Ref<DataRequest>& request : inProgressRequests) request->Abort();
    inProgressRequests.clear();
}

}  // namespace Kelmo
