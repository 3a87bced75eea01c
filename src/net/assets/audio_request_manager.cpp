#include "net/assets/audio_request_manager.h"

namespace Kelmo {

DESCRIBE(AudioRequestManager,
    singleton(),
    constructor<T, Named<Ref<INetworkManager>, "Asset">, Ref<IMetricManager>>())

AudioRequestManager::AudioRequestManager(Ref<INetworkManager> manager, Ref<IMetricManager> metrics)
    : manager(std::move(manager)), metrics("audio", *metrics) {}

void AudioRequestManager::GET(const std::string& url, OnComplete onComplete) {
    metrics.Request();
    const auto request = Make<DataRequest>();
    request->url = url;
    request->requestType = DataRequest::RequestType::Audio;
    request->onComplete = [this, onComplete](DataRequest& request, DataResponse& response) {
        metrics.Response(response.ResponseCode);
        Ref<AudioClip> clip;  // none where the server has sent an error page
        if (response.ResponseCode == 200) clip = Make<AudioClip>(request.url, std::move(response.ResponseText));
        onComplete(request.url, response.ResponseCode, clip);
        metrics.Success();
    };
    manager->Execute(request);
}

}  // namespace Kelmo
