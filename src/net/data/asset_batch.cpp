#include "net/data/asset_batch.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

void AssetBatch::Add(Urls& urls, const std::string& cacheName, const std::string& url) {
    if (url.empty()) return;
    auto found = std::ranges::find(urls, cacheName, &Urls::value_type::first);
    if (found == urls.end()) found = urls.insert(found, {cacheName, {}});
    found->second.push_back(url);
}

template <class Downloader>
void AssetBatch::Download(ObjectGraph& graph, const Urls& urls) {
    for (const auto& [cacheName, list] : urls) {
        ++batchCount;
        graph.Get<Downloader>(cacheName)->Download(
            Make<Batch>(list, [self = Ref<AssetBatch>(*this)] { self->OnBatchComplete(); }));
    }
}

void AssetBatch::Download(ObjectGraph& graph) {
    ++batchCount;  // this call, so that nothing completes before all have begun
    Download<IImageDownloader>(graph, imageUrls);
    Download<IAudioDownloader>(graph, audioUrls);
    OnBatchComplete();
}

void AssetBatch::OnBatchComplete() {
    if (--batchCount == 0) onComplete();
}

}  // namespace Kelmo
