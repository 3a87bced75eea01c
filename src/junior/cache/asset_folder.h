// The files of one cache, each named after its key. They are written beside the frames, whole or not at all, and of
// two writes under one key the later one stays.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

#include <filesystem>
#include <optional>

namespace Kelmo::Junior {

class AssetFolder {
public:
    static constexpr const char* ASSET_FOLDER_NAME = "AssetCache";

    AssetFolder(Stage&, const std::string& subfolder);
    ~AssetFolder() { Flush(); }

    std::filesystem::path GetFilePath(const std::string& key) const;  // inside the folder, whatever the key
    bool Exists(const std::string& key) const;

    // Both see what has been written, also while it is still on its way to the disk.
    void Read(const std::string& key, std::function<void(std::optional<std::string>)> done) const;
    std::optional<std::string> ReadNow(const std::string& key) const;

    void Write(const std::string& key, std::string bytes);
    void Flush();  // returns when all is on the disk that can be
    void Remove(const std::string& key);
    void Clear();

private:
    class Backlog;

    Stage& stage;
    const std::filesystem::path cachePath;
    const std::shared_ptr<Backlog> backlog;
};

}  // namespace Kelmo::Junior
