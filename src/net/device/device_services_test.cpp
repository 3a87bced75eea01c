#include "engine/device/desktop.h"
#include "net/device/android_permissions_manager.h"
#include "net/device/atlas_sprites_manager.h"
#include "testing/temp_folder.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(PermissionsTest, OnlyWhoAskedLastIsAnswered) {
    const Engine::TempFolder folder;
    const Ref<Device> device = Engine::MakeDesktop({.dataFolder = folder.path});
    const auto permissions = Make<AndroidPermissionsManager>(device);
    std::string told;
    for (const char* who : {"first ", "second "})
        permissions->RequestPermission(Permission::RecordAudio, [&told, who] { told += who; }, nullptr, nullptr);
    for (int i = 0; i < 2; ++i) device->Update(1);
    EXPECT_EQ(told, "second ");
    EXPECT_EQ(AndroidPermissionsManager::GetPermissionStr(Permission::RecordAudio), "android.permission.RECORD_AUDIO");
}

// Blue, with a red star of 10 x 20 pixels in its upper left corner.
struct PackedPictures : TestCache, ITextDownloader {
    Ref<Sprite> GetImage(const std::string& url) override {
        return files.contains(url)
                   ? Make<Sprite>(Artwork(R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100">
            <rect width="100" height="100" fill="blue"/><rect width="10" height="20" fill="red"/></svg>)"))
                   : Ref<Sprite>();
    }
    void GetText(const std::string&, std::function<void(const std::string&)> tell) override {
        tell(R"({"sprites": [{"name": "star", "x": 0, "y": 0, "width": 10, "height": 20},
                             {"name": "sky", "x": 50, "y": 0, "width": 50, "height": 100}]})");
    }
    void Flush() override {}
};

TEST(AtlasTest, PicturesAreCutOutByTheirNames) {
    const auto server = Make<PackedPictures>();
    const auto atlas = Make<AtlasSpritesManager>(Ref<IImageDownloader>(server), Ref<ITextDownloader>(server));
    EXPECT_EQ(atlas->GetAtlasSprite("star"), nullptr);
    std::size_t count = 0;
    atlas->Download("pictures.png", "pictures.json",
                    [&](const Ref<AtlasSprites>& loaded) { count = loaded->sprites.size(); });
    EXPECT_EQ(count, 0u) << "the list alone is of no use";
    server->Arrive();
    EXPECT_EQ(count, 2u);

    const Ref<Sprite> star = atlas->GetAtlasSprite("star");
    EXPECT_EQ(star->size, Vec2(10, 20));
    const Engine::Drawing drawn = star->artwork.Draw(1);
    EXPECT_EQ(drawn.bitmap.At(5, 15)[0], 255) << "red to its lower edge";
}

}  // namespace
}  // namespace Kelmo
