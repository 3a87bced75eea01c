// Pictures, sounds and texts by their address, through caches that have names: a component asks the object graph
// for the downloader of the cache it wants to share.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/sound/audio_clip.h"
#include "net/assets/batch.h"

namespace Engine {
class Node;
}

namespace Kelmo {

// Null where there is nothing at the address, or nothing that could be shown or played.
using OnSprite = std::function<void(const std::string& url, const Ref<Sprite>&)>;
using OnAudioClip = std::function<void(const std::string& url, const Ref<AudioClip>&)>;

class IImageDownloader {
public:
    virtual ~IImageDownloader() = default;

    virtual Ref<Sprite> GetImage(const std::string& url) = 0;  // null unless it is in memory

    // At once when the picture is in memory. The node must still be there and switched on, or nobody is told.
    virtual void GetImage(const std::string& url, const Ref<Node>& go, OnSprite) = 0;
    virtual void Download(const Ref<Batch>&) = 0;

    virtual void ReleaseImage(const std::string& url) = 0;           // nobody shows it any more; it may come back soon
    virtual void ReleaseImageImmediate(const std::string& url) = 0;  // from the disk, too
    virtual void Flush() = 0;
};

class IAudioDownloader {
public:
    virtual ~IAudioDownloader() = default;

    virtual Ref<AudioClip> GetAudioClip(const std::string& url) = 0;
    virtual void GetAudioClip(const std::string& url, const Ref<Node>& go, OnAudioClip) = 0;

    // For a tap that may come: without a connection, nobody hears that it has failed.
    virtual void Prefetch(const std::string& url, const Ref<Node>& go) {
        GetAudioClip(url, go, [](const std::string&, const Ref<AudioClip>&) {});
    }
    virtual void Download(const Ref<Batch>&) = 0;

    virtual void ReleaseAudio(const std::string& url) = 0;
    virtual void Flush() = 0;
};

// What a cache asks for that has not got something in memory: its files, and then the network. Whoever wants files to
// be near, but not in memory yet, asks it directly.
class IFallbackImageDownloader {
public:
    virtual ~IFallbackImageDownloader() = default;
    virtual void GetImage(const std::string& url, OnSprite, Offline = Offline::AskUser) = 0;
    virtual void Download(const Ref<Batch>&) = 0;
    virtual void ReleaseImageImmediate(const std::string& url) = 0;
    virtual void Flush() = 0;
};

class IFallbackAudioDownloader {
public:
    virtual ~IFallbackAudioDownloader() = default;
    virtual void GetAudioClip(const std::string& url, OnAudioClip, Offline = Offline::AskUser) = 0;
    virtual void Download(const Ref<Batch>&) = 0;
    virtual void ReleaseAudio(const std::string& url) = 0;
};

class ITextDownloader {
public:
    virtual ~ITextDownloader() = default;
    virtual void GetText(const std::string& url, std::function<void(const std::string& text)>) = 0;
    virtual void Flush() = 0;
};

}  // namespace Kelmo
