// The assets of one kind by their keys: decoded in memory, and on the disk as they were downloaded.
#pragma once

#include "junior/cache/asset_folder.h"

namespace Kelmo::Junior {

template <class T>
class RuntimeAssetCache : public RefTarget {
public:
    using Loaded = std::function<void(const Ref<T>&)>;
    using Decoder = std::function<void(const std::string& key, std::string bytes, Loaded)>;

    RuntimeAssetCache(Stage& stage, const std::string& subfolder, Decoder fromBytes)
        : disk(stage, subfolder), fromBytes(std::move(fromBytes)) {}

    bool Exists(const std::string& key) const { return memoryCache.contains(key) || disk.Exists(key); }

    // What is in memory comes at once. A file that is absent or damaged gives null.
    void Load(const std::string& key, bool saveToMemory, Loaded done) {
        if (const auto known = memoryCache.find(key); known != memoryCache.end()) return done(known->second);
        const auto keep = Guarded(*this, [this, key, saveToMemory, done](const Ref<T>& asset) {
            if (asset && saveToMemory) memoryCache[key] = asset;
            done(asset);
        });
        disk.Read(key, Guarded(*this, [this, key, keep](std::optional<std::string> bytes) {
            bytes ? fromBytes(key, *std::move(bytes), keep) : keep(nullptr);
        }));
    }

    void Write(const std::string& key, const Ref<T>& asset, std::string rawData, bool toDisk, bool toMemory) {
        if (toMemory) memoryCache[key] = asset;
        if (toDisk) disk.Write(key, std::move(rawData));
    }

    void ClearMemory() { memoryCache.clear(); }
    void ClearDisk() { disk.Clear(); }
    void ClearAll() {
        ClearMemory();
        ClearDisk();
    }

    AssetFolder disk;

private:
    const Decoder fromBytes;
    std::map<std::string, Ref<T>> memoryCache;
};

}  // namespace Kelmo::Junior
