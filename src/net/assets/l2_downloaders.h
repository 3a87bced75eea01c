// The disk levels of the caches.
#pragma once

#include "net/assets/disk_level.h"
#include "net/request/network_manager.h"

namespace Kelmo {

class L2ImageDownloader : public DiskLevel<Sprite>, public IFallbackImageDownloader {
public:
    L2ImageDownloader(int cacheSize, std::filesystem::path folder, Workers&, Ref<IRoutineManager>,
                      Ref<IFallbackImageDownloader> fallback, Ref<Bus>);

    void GetImage(const std::string& url, OnSprite answer, Offline offline) override {
        Get(url, std::move(answer), offline);
    }
    void Download(const Ref<Batch>& batch) override { Get(batch); }
    void ReleaseImageImmediate(const std::string& url) override { cache.Remove(url); }
    void Flush() override;

private:
    void AskNextLevel(const std::string& url, OnSprite answer, Offline offline) override {
        fallback->GetImage(url, std::move(answer), offline);
    }
    std::string FileOf(const Sprite& sprite) const override { return *sprite.artwork.file; }
    Routine Load(const std::string& url, OnSprite answer) override {
        return cache.LoadSpriteFromFile(url, std::move(answer));
    }

    const Ref<IFallbackImageDownloader> fallback;
};

class L2AudioDownloader : public DiskLevel<AudioClip>, public IFallbackAudioDownloader {
public:
    L2AudioDownloader(int cacheSize, std::filesystem::path folder, Workers&, Ref<IRoutineManager>,
                      Ref<IFallbackAudioDownloader> fallback, Ref<Bus>);

    void GetAudioClip(const std::string& url, OnAudioClip answer, Offline offline) override {
        Get(url, std::move(answer), offline);
    }
    void Download(const Ref<Batch>& batch) override { Get(batch); }
    void ReleaseAudio(const std::string& url) override { cache.Remove(url); }

private:
    void AskNextLevel(const std::string& url, OnAudioClip answer, Offline offline) override {
        fallback->GetAudioClip(url, std::move(answer), offline);
    }
    std::string FileOf(const AudioClip& clip) const override { return clip.File(); }
    Routine Load(const std::string& url, OnAudioClip answer) override {
        return cache.LoadClipFromFile(url, std::move(answer));
    }

    const Ref<IFallbackAudioDownloader> fallback;
};

// Fetches by itself what is not there.
class L2TextDownloader : public RefTarget, public ITextDownloader {
public:
    using OnText = std::function<void(const std::string& text)>;

    L2TextDownloader(int cacheSize, std::filesystem::path folder, Workers&, Ref<IRoutineManager>, Ref<INetworkManager>,
                     Ref<Bus>);

    void GetText(const std::string& url, OnText) override;
    void Flush() override {}

private:
    void Download(const std::string& url, OnText);
    void Store(const std::string& url, const std::string& text);

    LRUFileSystem cache;
    const Ref<IRoutineManager> manager;
    const Ref<INetworkManager> networkManager;
    const Ref<Bus> bus;
};

}  // namespace Kelmo
