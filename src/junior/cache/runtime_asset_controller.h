// What all caches of the edition share. Nothing is ever evicted, and a file that is there is not fetched again, unless
// it turns out to be damaged.
#pragma once

#include "junior/cache/downloader.h"
#include "junior/cache/runtime_asset_cache.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

// Loads a key once, however many ask for it meanwhile. The first asker starts the work, later ones
// join the list under that key, and success and failure both end in HandOut, which answers them
// all. A derived class says how bytes become an asset and how a failure is logged.
template <class T>
class RuntimeAssetController : public Service {
public:
    using Asset = T;
    using Loaded = std::function<void(const Ref<T>&)>;

    // The file name: two addresses with the same one share an entry.
    static std::string GenerateKey(const std::string& url) { return url.substr(url.rfind('/') + 1); }

    void Load(const std::string& url, Loaded done) {
        const std::string key = GenerateKey(url);
        // Comes before the start, because an asset in memory is handed out within this call and
        // HandOut needs the entry.
        waiting[key].push_back(std::move(done));
        if (waiting[key].size() > 1) return;
        cache->Exists(key) ? ReadFromCache(url) : Download(url);
    }

    void Save(const std::string& key, const Ref<T>& asset, std::string bytes) {
        cache->Write(key, asset, std::move(bytes), saveToDisk, saveToMemory);
    }

    void ClearMemoryCache() { cache->ClearMemory(); }
    void ClearDiskCache() { cache->ClearDisk(); }
    void ClearAllCache() { cache->ClearAll(); }
    AssetFolder& Disk() { return cache->disk; }

    bool saveToDisk = true;
    bool saveToMemory = true;

protected:
    using Decoded = std::function<void(Ref<T>)>;

    RuntimeAssetController(Stage& stage, const std::string& name)
        : Service(stage),
          cache(Make<RuntimeAssetCache<T>>(stage, name, std::bind_front(&RuntimeAssetController::Decode, this))) {}

    bool givesError = true;  // when a download is given up

private:
    virtual void Decode(const std::string& key, std::string bytes, Decoded) = 0;  // to null, where they make no sense
    virtual void ReportFailure(const std::string& url, bool wasDownloaded) const = 0;

    void ReadFromCache(const std::string& url) {
        const std::string key = GenerateKey(url);
        cache->Load(key, saveToMemory, [this, url, key](const Ref<T>& asset) {
            if (asset) return HandOut(key, asset);
            Log().Error("[Cache] Failed to load {0} from the disk", key);
            // The askers stay in the list while the damaged file is removed and fetched anew.
            Disk().Remove(key);
            Download(url);
        });
    }

    void Download(const std::string& url) {
        Start(Downloader::DownloadBytes(stage, url, givesError, [this, url](const std::string& bytes) {
            // An empty body counts as a failed download.
            if (bytes.empty()) return Fail(url, false);
            Decode(GenerateKey(url), bytes, Guarded(*this, [this, url, bytes](const Ref<T>& asset) {
                if (!asset) return Fail(url, true);
                // Saved only once decoded, and as the bytes that came, so that a damaged download
                // does not reach the disk.
                Save(GenerateKey(url), asset, bytes);
                HandOut(GenerateKey(url), asset);
            }));
        }));
    }

    // Saves nothing, so a later Load tries the network again.
    void Fail(const std::string& url, bool wasDownloaded) {
        ReportFailure(url, wasDownloaded);
        HandOut(GenerateKey(url), nullptr);
    }

    void HandOut(const std::string& key, const Ref<T>& asset) {
        // Taken out before the calls, so a callback that asks for the same key starts a new load
        // instead of joining a list that is already being answered.
        const auto askers = waiting.extract(key);
        for (const Loaded& done : askers.mapped()) Attempt(key, [&] { done(asset); });
    }

    const Ref<RuntimeAssetCache<T>> cache;
    std::map<std::string, std::vector<Loaded>> waiting;
};

}  // namespace Kelmo::Junior
