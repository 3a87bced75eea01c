// What all caches of the edition share. Nothing is ever evicted, and a file that is there is not fetched again, unless
// it turns out to be damaged.
#pragma once

#include "junior/cache/asset_folder.h"
#include "junior/cache/downloader.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

template <class T>
class RuntimeAssetController : public Service {
public:
    using Asset = T;
    using Loaded = std::function<void(const Ref<T>&)>;

    // The file name: two addresses with the same one share an entry.
    static std::string GenerateKey(const std::string& url) { return url.substr(url.rfind('/') + 1); }

    void Load(const std::string& url, Loaded done) {
        const std::string key = GenerateKey(url);
        if (const auto known = memoryCache.find(key); known != memoryCache.end()) return done(known->second);
        waiting[key].push_back(std::move(done));
        if (waiting[key].size() > 1) return;
        disk.Exists(key) ? ReadFromDisk(url) : Download(url);
    }

    void Save(const std::string& key, const Ref<T>& asset, std::string bytes) {
        if (saveToMemory) memoryCache[key] = asset;
        if (saveToDisk) disk.Write(key, std::move(bytes));
    }

    void ClearMemoryCache() { memoryCache.clear(); }
    void ClearDiskCache() { disk.Clear(); }
    void ClearAllCache() {
        ClearMemoryCache();
        ClearDiskCache();
    }

    bool saveToDisk = true;
    bool saveToMemory = true;
    AssetFolder disk;

protected:
    using Decoded = std::function<void(Ref<T>)>;

    RuntimeAssetController(Stage& stage, const std::string& name) : Service(stage), disk(stage, name) {}

    bool givesError = true;  // when a download is given up

private:
    virtual void Decode(const std::string& key, std::string bytes, Decoded) = 0;  // to null, where they make no sense
    virtual void ReportFailure(const std::string& url, bool wasDownloaded) const = 0;

    void ReadFromDisk(const std::string& url) {
        const std::string key = GenerateKey(url);
        const auto take = Guarded(*this, [this, url, key](const Ref<T>& asset) {
            if (asset && saveToMemory) memoryCache[key] = asset;
            if (asset) return HandOut(key, asset);
            Log().Error("[Cache] Failed to load {0} from the disk", key);
            disk.Remove(key);
            Download(url);
        });
        disk.Read(key, Guarded(*this, [this, key, take](std::optional<std::string> bytes) {
            bytes ? Decode(key, *std::move(bytes), take) : take(nullptr);
        }));
    }

    void Download(const std::string& url) {
        Start(Downloader::DownloadBytes(stage, url, givesError, [this, url](const std::string& bytes) {
            if (bytes.empty()) return Fail(url, false);
            Decode(GenerateKey(url), bytes, Guarded(*this, [this, url, bytes](const Ref<T>& asset) {
                if (!asset) return Fail(url, true);
                Save(GenerateKey(url), asset, bytes);
                HandOut(GenerateKey(url), asset);
            }));
        }));
    }

    void Fail(const std::string& url, bool wasDownloaded) {
        ReportFailure(url, wasDownloaded);
        HandOut(GenerateKey(url), nullptr);
    }

    void HandOut(const std::string& key, const Ref<T>& asset) {
        const auto askers = waiting.extract(key);
        for (const Loaded& done : askers.mapped()) Attempt(key, [&] { done(asset); });
    }

    std::map<std::string, Ref<T>> memoryCache;
    std::map<std::string, std::vector<Loaded>> waiting;
};

}  // namespace Kelmo::Junior
