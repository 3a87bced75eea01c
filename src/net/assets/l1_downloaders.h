// The memory levels of the caches: they answer at once, or ask the next level.
#pragma once

#include "core/audio/i_audioclip_repository.h"
#include "engine/device/device.h"
#include "engine/scene/node.h"
#include "engine/time/moment.h"
#include "net/assets/downloaders.h"
#include "net/assets/memory_level.h"

namespace Kelmo {

class L1ImageDownloader : public MemoryLevel<Sprite>, public IImageDownloader {
public:
    L1ImageDownloader(int cacheSize, Ref<IFallbackImageDownloader> fallback, const Device&);

    Ref<Sprite> GetImage(const std::string& url) override { return cache.GetItem(url); }
    void GetImage(const std::string& url, const Ref<Node>& go, OnSprite) override;
    void Download(const Ref<Batch>& batch) override { Get(batch); }
    void ReleaseImage(const std::string& url) override;
    void ReleaseImageImmediate(const std::string& url) override;
    void Flush() override;

    void FlushSecondary();  // unless something has been released a moment ago

private:
    void AskNextLevel(const std::string& url, OnSprite answer, Offline offline) override {
        fallback->GetImage(url, std::move(answer), offline);
    }

    SmartLogger& logger = SmartLogger::GetLogger<L1ImageDownloader>();
    const Ref<IFallbackImageDownloader> fallback;
    LRUCache<Sprite> cacheSecondary;  // released ones, for screens that are soon opened again
    Moment lastUpdated = Now();       // when the last one was released
};

class L1AudioDownloader : public MemoryLevel<AudioClip>, public IAudioDownloader {
public:
    L1AudioDownloader(int cacheSize, Ref<IFallbackAudioDownloader> fallback, Ref<IAudioclipRepository>);

    Ref<AudioClip> GetAudioClip(const std::string& url) override { return cache.GetItem(url); }
    void GetAudioClip(const std::string& url, const Ref<Node>& go, OnAudioClip answer) override {
        Get(url, go, answer);
    }
    void Prefetch(const std::string& url, const Ref<Node>& go) override {
        Get(url, go, [](const std::string&, const Ref<AudioClip>&) {}, Offline::GiveUp);
    }
    void Download(const Ref<Batch>& batch) override { Get(batch); }
    void ReleaseAudio(const std::string& url) override;  // from the disk, too
    void Flush() override { cache.Clear(); }

private:
    void AskNextLevel(const std::string& url, OnAudioClip answer, Offline offline) override {
        fallback->GetAudioClip(url, std::move(answer), offline);
    }

    const Ref<IFallbackAudioDownloader> fallback;
    const Ref<IAudioclipRepository> repository;
};

}  // namespace Kelmo
