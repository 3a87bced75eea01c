#include "net/assets/lru_file_system.h"
#include "engine/crypto/crypto.h"

namespace Kelmo {

LRUFileSystem::LRUFileSystem(int maxCapacity, std::filesystem::path folder, Workers& workers)
    : maxCapacity(maxCapacity), folder(std::move(folder)), workers(workers) {
    std::filesystem::create_directories(this->folder);
    names = Engine::FilesByLastAccess(this->folder);
    // A power cut leaves those empty that were stored right before it.
    std::error_code ignored;
    std::erase_if(names, [&](const auto& name) { return std::filesystem::is_empty(this->folder / name, ignored); });
}

// The last three parts of the address. Where these are no name for a file, their digest is.
std::string LRUFileSystem::UrlToFileName(const std::string& url) {
    std::size_t start = url.size();
    for (int parts = 0; parts < 3 && start != std::string::npos; ++parts)
        start = start ? url.rfind('/', start - 1) : start - 1;
    std::string name = url.substr(start + 1);
    std::erase(name, '/');
    constexpr std::size_t longest = 250;  // a file that is being written has a longer name
    if (name.empty() || name == "." || name == ".." || name.size() > longest) return Engine::ToHex(Engine::Md5(url));
    return name;
}

bool LRUFileSystem::HasItem(const std::string& url) const {
    return std::ranges::find(names, UrlToFileName(url)) != names.end();
}

Engine::Saved LRUFileSystem::Insert(const std::string& url, std::string_view file) {
    const std::string name = UrlToFileName(url);
    const auto known = std::ranges::find(names, name);
    if (known != names.end()) {
        std::rotate(known, known + 1, names.end());
        return Engine::Saved::Yes;
    }
    if (Size() >= maxCapacity) RemoveKey(names.front());
    const Engine::Saved saved = Engine::WriteFile(folder / name, file);
    if (saved == Engine::Saved::Yes) names.push_back(name);
    return saved;
}

void LRUFileSystem::Remove(const std::string& url) { RemoveKey(UrlToFileName(url)); }

void LRUFileSystem::RemoveKey(std::string name) {
    if (!std::erase(names, name)) return;
    std::error_code ignored;  // it may be gone already
    std::filesystem::remove(folder / name, ignored);
    OnItemDeleted(name);
}

// ---- loading ----

template <class Content>
static std::optional<Content> ReadAndParse(const std::filesystem::path& path, Content (*parse)(std::string file)) try {
    std::optional<std::string> file = Engine::ReadFile(path);
    return file ? std::optional(parse(std::move(*file))) : std::nullopt;
} catch (const std::exception&) {  // what it throws depends on the kind of file
    return {};
}

template <class Content>
Routine LRUFileSystem::Load(std::string url, Content (*parse)(std::string),
                            std::function<void(std::optional<Content>)> done) {
    struct Reading {
        bool isOver = false;
        std::optional<Content> content;
    };
    const auto reading = std::make_shared<Reading>();  // this routine may end before it does
    workers.Run([path = folder / UrlToFileName(url), parse] { return ReadAndParse(path, parse); },
                [reading](std::optional<Content> content) { *reading = {true, std::move(content)}; });
    co_await Until([reading] { return reading->isOver; });
    if (!reading->content) {
        logger.Warning("Error loading local file. {0}", url);
        Remove(url);
    }
    done(std::move(reading->content));
}

Routine LRUFileSystem::LoadSpriteFromFile(const std::string& url, OnSprite done) {
    return Load<Artwork>(url, Engine::CheckedArtwork, [url, done](std::optional<Artwork> artwork) {
        if (!artwork) return done(url, nullptr);
        const auto sprite = Make<Sprite>(std::move(*artwork));
        sprite->name = url;
        done(url, sprite);
    });
}

static std::string CheckedSound(std::string file) {
    Engine::ReadFormat(file);
    return file;
}

Routine LRUFileSystem::LoadClipFromFile(const std::string& url, OnAudioClip done) {
    return Load<std::string>(url, CheckedSound, [url, done](std::optional<std::string> file) {
        done(url, file ? Make<AudioClip>(url, std::move(*file)) : nullptr);
    });
}

Routine LRUFileSystem::LoadTextFromFile(const std::string& url, std::function<void(const std::string& text)> done) {
    return Load<std::string>(url, [](std::string file) { return file; },
                             [done](std::optional<std::string> text) { done(text.value_or("")); });
}

}  // namespace Kelmo
