#include "testing/test_cache.h"

namespace Kelmo {

DESCRIBE(TestCache)

void TestCache::Download(const Ref<Batch>& batch) {
    for (const std::string& url : batch->urls) whenAsked(url);
    underWay.push_back(batch);
    if (isFast) Arrive();
}

void TestCache::Arrive() {
    for (const Ref<Batch>& batch : std::exchange(underWay, {}))
        for (const std::string& url : std::vector(batch->urls)) {
            files.insert(url);
            batch->OnItemFinished(true);
        }
}

void TestCache::Fail() {
    for (const Ref<Batch>& batch : std::exchange(underWay, {}))
        for (std::size_t i = 0; i < batch->urls.size(); ++i) batch->OnItemFinished(false);
}

Ref<Sprite> TestCache::GetImage(const std::string& url) {
    return files.contains(url) ? Make<Sprite>(Artwork()) : Ref<Sprite>();
}

Ref<AudioClip> TestCache::GetAudioClip(const std::string& url) {
    return files.contains(url) ? Make<AudioClip>(url, Samples()) : Ref<AudioClip>();
}

}  // namespace Kelmo
