#include "net/assets/l2_downloaders.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

L2ImageDownloader::L2ImageDownloader(int cacheSize, std::filesystem::path folder, Workers& workers,
                                     Ref<IRoutineManager> routines, Ref<IFallbackImageDownloader> fallback,
                                     Ref<Bus> bus)
    : DiskLevel(cacheSize, std::move(folder), workers, std::move(routines), std::move(bus)),
      fallback(std::move(fallback)) {}

void L2ImageDownloader::Flush() {
    taskExecutor->Flush();
    fallback->Flush();
}

L2AudioDownloader::L2AudioDownloader(int cacheSize, std::filesystem::path folder, Workers& workers,
                                     Ref<IRoutineManager> routines, Ref<IFallbackAudioDownloader> fallback,
                                     Ref<Bus> bus)
    : DiskLevel(cacheSize, std::move(folder), workers, std::move(routines), std::move(bus)),
      fallback(std::move(fallback)) {}

L2TextDownloader::L2TextDownloader(int cacheSize, std::filesystem::path folder, Workers& workers,
                                   Ref<IRoutineManager> manager, Ref<INetworkManager> networkManager, Ref<Bus> bus)
    : cache(cacheSize, std::move(folder), workers), manager(std::move(manager)),
      networkManager(std::move(networkManager)), bus(std::move(bus)) {}

void L2TextDownloader::GetText(const std::string& url, OnText answer) {
    if (!cache.HasItem(url)) return Download(url, std::move(answer));
    manager->StartRoutine(cache.LoadTextFromFile(url, [this, url, answer](const std::string& text) {
        if (text.empty()) return Download(url, answer);
        answer(text);
    }));
}

void L2TextDownloader::Download(const std::string& url, OnText answer) {
    const auto request = Make<DataRequest>();
    request->url = url;
    request->onComplete = [this, answer](DataRequest& request, DataResponse& response) {
        if (response.ResponseCode == 200) Store(request.url, response.ResponseText);  // and no error page
        answer(response.ResponseText);
    };
    networkManager->Execute(request);
}

void L2TextDownloader::Store(const std::string& url, const std::string& text) {
    if (text.empty() || cache.Insert(url, text) == Engine::Saved::Yes) return;
    bus->Publish(WorkflowSignals::cmd_TheApp_StorageWarning);
}

}  // namespace Kelmo
