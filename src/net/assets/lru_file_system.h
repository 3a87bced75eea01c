// Keeps the files in a folder that were stored last, up to a number of them. Another start of the app finds them.
#pragma once

#include "core/smart_logger.h"
#include "engine/files/files.h"
#include "engine/objects/event.h"
#include "engine/time/workers.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class LRUFileSystem {
public:
    LRUFileSystem(int maxCapacity, std::filesystem::path folder, Workers&);  // throws when there can be no folder

    bool HasItem(const std::string& url) const;
    Engine::Saved Insert(const std::string& url, std::string_view file);  // a file that is there stays
    void Remove(const std::string& url);

    // Each answers once, with null or an empty text when the file is gone or damaged; it is forgotten then.
    Routine LoadSpriteFromFile(const std::string& url, OnSprite);
    Routine LoadClipFromFile(const std::string& url, OnAudioClip);
    Routine LoadTextFromFile(const std::string& url, std::function<void(const std::string& text)>);

    int Size() const { return int(names.size()); }
    int MaxCapacity() const { return maxCapacity; }
    static std::string UrlToFileName(const std::string& url);

    Event<const std::string& /*file name*/> OnItemDeleted;

private:
    template <class Content>
    Routine Load(std::string url, Content (*parse)(std::string file), std::function<void(std::optional<Content>)> done);
    void RemoveKey(std::string name);

    SmartLogger& logger = SmartLogger::GetLogger<LRUFileSystem>();
    const int maxCapacity;
    const std::filesystem::path folder;
    Workers& workers;
    std::vector<std::string> names;  // the one that was stored last comes last
};

}  // namespace Kelmo
