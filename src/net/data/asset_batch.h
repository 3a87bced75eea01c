// The pictures and sounds of one reply, by the caches that are to fetch them.
#pragma once

#include "core/object_graph.h"
#include "engine/objects/json.h"

namespace Kelmo {

class AssetBatch : public RefTarget {
public:
    explicit AssetBatch(std::function<void()> onComplete) : onComplete(std::move(onComplete)) {}

    // Empty addresses do not count.
    void AddImageUrl(const std::string& cacheName, const std::string& url) { Add(imageUrls, cacheName, url); }
    void AddAudioUrl(const std::string& cacheName, const std::string& url) { Add(audioUrls, cacheName, url); }

    void Download(ObjectGraph&);  // completes once, and at once when there is nothing to fetch

private:
    using Urls = std::vector<std::pair<std::string, std::vector<std::string>>>;

    static void Add(Urls&, const std::string& cacheName, const std::string& url);
    template <class Downloader>
    void Download(ObjectGraph&, const Urls&);
    void OnBatchComplete();

    Urls imageUrls, audioUrls;
    int batchCount = 0;
    const std::function<void()> onComplete;
};

}  // namespace Kelmo
