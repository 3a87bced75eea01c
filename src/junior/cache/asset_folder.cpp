/*
 * Puts each key's bytes into a list in memory first and lets a worker carry the list to the disk.
 * Readers look in that list before they look for the file, so they see a write at once. The list
 * is shared with the tasks, which can therefore finish after the folder object is gone.
 */
#include "junior/cache/asset_folder.h"
#include "core/platform/platform.h"
#include "engine/crypto/crypto.h"
#include "engine/files/files.h"
#include "engine/http/url.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

using std::filesystem::path;

// What is not on the disk yet, for all threads. What finds no room there waits for the next write.
class AssetFolder::Backlog {
public:
    using Bytes = std::shared_ptr<const std::string>;

    void Put(const path& file, Bytes bytes) {
        const std::scoped_lock lock(listLock);
        waiting[file] = std::move(bytes);
    }

    Bytes Find(const path& file) {
        const std::scoped_lock lock(listLock);
        const auto found = waiting.find(file);
        return found == waiting.end() ? nullptr : found->second;
    }

    std::optional<std::string> Read(const path& file) {
        // WriteAll drops an entry only after its file is saved, so bytes that have just left the
        // list are found on the disk. The shared pointer keeps found bytes alive without the lock.
        const Bytes bytes = Find(file);
        return bytes ? *bytes : ReadFile(file);
    }

    bool WriteAll() {
        // Held for the whole pass, so that no second pass can put older bytes over newer ones.
        const std::scoped_lock lock(diskLock);
        bool isWhole = true;
        for (const auto& [file, bytes] : Copy()) {
            const bool isSaved = WriteFile(file, *bytes) == Saved::Yes;
            const std::scoped_lock list(listLock);
            // Compares the pointers: if Put has replaced the bytes during the write, the new ones
            // stay for the next pass.
            if (isSaved && waiting[file] == bytes) waiting.erase(file);
            isWhole = isWhole && isSaved;
        }
        return isWhole;
    }

    void Remove(const path& fileOrFolder) {
        // Waits for a running pass, which could otherwise bring a removed file back from its copy.
        const std::scoped_lock lock(diskLock, listLock);
        std::erase_if(waiting, [&](const auto& entry) {
            // The second test serves Clear: files lie directly in the cache folder.
            return entry.first == fileOrFolder || entry.first.parent_path() == fileOrFolder;
        });
        std::error_code ignored;
        std::filesystem::remove_all(fileOrFolder, ignored);
    }

private:
    std::map<path, Bytes> Copy() {
        const std::scoped_lock lock(listLock);
        return waiting;
    }

    std::mutex diskLock, listLock;  // two, so that the main thread does not wait for the disk
    std::map<path, Bytes> waiting;
};

AssetFolder::AssetFolder(Stage& stage, const std::string& subfolder)
    : stage(stage),
      cachePath(stage.Shared<Platform>().device->facts.dataFolder / ASSET_FOLDER_NAME / subfolder),
      backlog(std::make_shared<Backlog>()) {}

// Keys come from the server. Ordinary ones stay as they are.
path AssetFolder::GetFilePath(const std::string& key) const {
    constexpr std::size_t longestName = 200;
    const std::string name = PercentEncode(key);
    // ".." begins with a dot and 400 letters are too long, so both become 32 hex digits; "42-7"
    // keeps its name.
    if (name.empty() || name.starts_with('.') || name.size() > longestName) return cachePath / ToHex(Md5(key));
    return cachePath / name;
}

bool AssetFolder::Exists(const std::string& key) const {
    std::error_code ignored;
    return backlog->Find(GetFilePath(key)) || std::filesystem::exists(GetFilePath(key), ignored);
}

void AssetFolder::Read(const std::string& key, std::function<void(std::optional<std::string>)> done) const {
    stage.workers.Run([backlog = backlog, file = GetFilePath(key)] { return backlog->Read(file); }, std::move(done));
}

std::optional<std::string> AssetFolder::ReadNow(const std::string& key) const {
    return backlog->Read(GetFilePath(key));
}

void AssetFolder::Write(const std::string& key, std::string bytes) {
    backlog->Put(GetFilePath(key), std::make_shared<const std::string>(std::move(bytes)));
    stage.workers.Run([backlog = backlog] { return backlog->WriteAll(); }, [key](bool isWhole) {
        if (!isWhole) Log().Error("[Cache] Failed to write {0}", key);
    });
}

void AssetFolder::Flush() { backlog->WriteAll(); }

void AssetFolder::Remove(const std::string& key) { backlog->Remove(GetFilePath(key)); }

void AssetFolder::Clear() { backlog->Remove(cachePath); }

}  // namespace Kelmo::Junior
