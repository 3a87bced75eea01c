#include "testing/test_cache.h"

namespace Kelmo {

DESCRIBE(TestCache)

void TestCache::Download(const Ref<Batch>& batch) {
    for (const std::string& url : std::vector(batch->urls)) {
        if (files.contains(url)) {
            batch->OnItemFinished(true);
            continue;
        }
        whenAsked(url);
        underWay.emplace_back(url, batch);
    }
    if (isFast) Arrive();
}

void TestCache::Arrive() {
    for (const auto& [url, batch] : std::exchange(underWay, {})) {
        files.insert(url);
        batch->OnItemFinished(true);
    }
}

void TestCache::Fail() {
    for (const auto& [url, batch] : std::exchange(underWay, {})) batch->OnItemFinished(false);
}

Ref<Sprite> TestCache::GetImage(const std::string& url) {
    return files.contains(url) ? Make<Sprite>(Artwork()) : Ref<Sprite>();
}

Ref<AudioClip> TestCache::GetAudioClip(const std::string& url) {
    return files.contains(url) ? Make<AudioClip>(url, Samples()) : Ref<AudioClip>();
}

}  // namespace Kelmo
