#include "core/engine.h"
#include "engine/scene/stage.h"
#include "net/assets/lru_cache.h"
#include "net/assets/lru_file_system.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Thing : RefTarget {
    explicit Thing(std::string name) : name(std::move(name)) {}
    const std::string name;
};

TEST(LruCacheTest, DropsWhatWasUsedLongestAgo) {
    const auto owner = Make<Thing>("owner");
    std::string dropped;
    LRUCache<Thing> cache(2);
    cache.OnItemDeleted.Add(*owner, [&](const std::string& key) { dropped += key; });
    cache.Insert("a", Make<Thing>("first"));
    cache.Insert("a", Make<Thing>("second"));
    cache.Insert("b", Make<Thing>("b"));
    EXPECT_EQ(cache.GetItem("a")->name, "first");
    EXPECT_FALSE(cache.GetItem(""));
    cache.Insert("c", Make<Thing>("c"));
    EXPECT_EQ(dropped, "b");
    EXPECT_EQ(cache.RemoveItem("a")->name, "first");
    EXPECT_FALSE(cache.RemoveItem("a"));
    EXPECT_EQ(dropped, "ba");
}

TEST(LruCacheTest, ClearingEndsWhatHiddenNodesShow) {
    Engine::Stage stage({100, 100});
    const Ref<Engine::Node> shown = stage.Root().AddChild("shown"), hidden = stage.Root().AddChild("hidden");
    hidden->SetActive(false);
    LRUCache<Thing> cache(3);
    const auto a = Make<Thing>("a"), b = Make<Thing>("b"), c = Make<Thing>("c");
    cache.Insert("a", a, shown);
    cache.Insert("b", b, hidden);
    cache.Insert("c", c);
    cache.Clear();
    EXPECT_TRUE(a && !b && c && cache.Size() == 0);
}

TEST(LruFileSystemTest, FilesAreNamedByTheEndOfTheirAddress) {
    const std::pair<std::string, std::string> cases[] = {
        {"https://host/x/q/17/cat.png", "q17cat.png"},
        {"a/b", "ab"},
        {"https://host/a/b/c?size=2#x", "abc?size=2#x"},
    };
    for (const auto& [url, name] : cases) EXPECT_EQ(LRUFileSystem::UrlToFileName(url), name);
    for (const std::string& url : {std::string("https:////"), std::string("a///.."), "a/" + std::string(300, 'x')})
        EXPECT_EQ(LRUFileSystem::UrlToFileName(url).size(), 32u) << url;
}

TEST(LruFileSystemTest, AFullFolderLosesItsOldestFile) {
    const Engine::TempFolder folder;
    Engine::Workers workers;
    {
        LRUFileSystem files(2, folder.path + "/deep/cache", workers);
        files.Insert("x/a", "1");
        files.Insert("x/b", "2");
        files.Insert("x/a", "not written");
        files.Insert("x/c", "3");
        EXPECT_TRUE(files.HasItem("x/a") && !files.HasItem("x/b") && files.HasItem("x/c"));
    }
    const LRUFileSystem again(1, folder.path + "/deep/cache", workers);
    EXPECT_EQ(again.Size(), 2) << "what is there stays there";
    EXPECT_EQ(Engine::ReadFile(folder.path + "/deep/cache/xa"), "1");
}

}  // namespace
}  // namespace Kelmo
