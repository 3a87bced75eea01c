// Base of services that ask the API themselves: the spinner turns until the reply has been dealt with, and pictures
// and sounds that it names are there before that.
#pragma once

#include "net/api/api_service.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class BaseAPIManager : public Object {
public:
    // Within the transaction that the request names. After an error it stays open for `onError` to end it.
    void GET(const Ref<GETRequest>&);
    void POST(const Ref<POSTRequest>&);

protected:
    // Without a downloader its kind of assets is not fetched.
    BaseAPIManager(Ref<ScreenHUD>, Ref<IApiService>, Ref<IImageDownloader>, Ref<IAudioDownloader>);

    const Ref<ScreenHUD> screenHUD;
    const Ref<IApiService> apiService;

private:
    void Begin(Request&);
    void Fetch(const std::vector<AssetInfo>&, const Json& reply, const std::function<void()>& finish);

    const Ref<IImageDownloader> imageDownloader;
    const Ref<IAudioDownloader> audioDownloader;
};

}  // namespace Kelmo
