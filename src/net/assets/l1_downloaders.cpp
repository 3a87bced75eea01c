#include "net/assets/l1_downloaders.h"

namespace Kelmo {

static int SecondarySize(int cacheSize, const Device& device) {
    return device.facts.megabytes >= 1024 ? 2 * cacheSize : std::max(cacheSize, 4) / 4;
}

L1ImageDownloader::L1ImageDownloader(int cacheSize, Ref<IFallbackImageDownloader> fallback, const Device& device)
    : MemoryLevel(cacheSize), fallback(std::move(fallback)), cacheSecondary(SecondarySize(cacheSize, device)) {}

void L1ImageDownloader::GetImage(const std::string& url, const Ref<Node>& go, OnSprite answer) {
    if (const Ref<Sprite> released = cacheSecondary.RemoveItem(url)) cache.Insert(url, released, go);
    Get(url, go, std::move(answer));
}

void L1ImageDownloader::ReleaseImage(const std::string& url) {
    const Ref<Sprite> sprite = cache.RemoveItem(url);
    if (!sprite) return;
    cacheSecondary.Insert(url, sprite);
    lastUpdated = Now();
}

void L1ImageDownloader::ReleaseImageImmediate(const std::string& url) {
    cache.RemoveItem(url);
    fallback->ReleaseImageImmediate(url);
}

void L1ImageDownloader::Flush() {
    cache.Clear();
    cacheSecondary.Clear();
}

void L1ImageDownloader::FlushSecondary() {
    if (Now() - lastUpdated <= std::chrono::seconds(30) || cacheSecondary.Size() == 0) return;
    logger.Debug("flush secondary cache {0}", cacheSecondary.Size());
    cacheSecondary.Clear();
}

L1AudioDownloader::L1AudioDownloader(int cacheSize, Ref<IFallbackAudioDownloader> fallback,
                                     Ref<IAudioclipRepository> clips)
    : MemoryLevel(cacheSize), fallback(std::move(fallback)), repository(std::move(clips)) {
    cache.OnItemDeleted.Add(*this, [this](const std::string& url) { repository->UnRegister(url); });
}

void L1AudioDownloader::ReleaseAudio(const std::string& url) {
    cache.RemoveItem(url);
    fallback->ReleaseAudio(url);
}

}  // namespace Kelmo
