/*
 * Drives the caches through a test app whose folder and server outlast each restart. The cases
 * cover repeated downloads, the way from memory and disk back to the network, and the names of the
 * files. Load waits until the callback has come, so the next line of a test can rely on its
 * result.
 */
#include "engine/files/files.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/common/test_services.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

struct JuniorCacheTest : testing::Test {
    template <class Controller>
    auto Load(const std::string& path) {
        // Empty means no answer yet; a null asset inside is an answer as well.
        std::optional<Ref<typename Controller::Asset>> result;
        app->Use<Controller>().Load(outside.backend.Address() + path, [&](const auto& asset) { result = asset; });
        app->Until([&] { return result.has_value(); }, 600);
        return *result;
    }

    void Restart() {
        // The old app goes first, so that its folders are flushed before the new one reads them.
        app.reset();
        app.emplace(outside);
    }

    Outside outside;
    std::optional<ServicesApp> app{outside};
    const std::string bark = "/junior/sounds/junior--dog.ogg";
    const std::filesystem::path sounds = outside.folder.path + "/AssetCache/RuntimeAudioController";
};

TEST_F(JuniorCacheTest, ADownloadHasThreeTriesWhereTheServerFails) {
    // Failures are not stored, so the same sound can be asked for in each row. The row that
    // succeeds comes last, as later ones would find it in memory. In the third, the text arrives
    // but is no sound.
    for (const auto& [status, times, requests, isThere] :
         {std::tuple{500, 3, 3u, false}, {404, 1, 1u, false}, {200, 1, 1u, false}, {500, 2, 3u, true}}) {
        app->network->sent.clear();
        app->Answer(bark, status, times, "no sound");
        const double start = app->stage.clock.game;
        EXPECT_EQ(Load<RuntimeAudioController>(bark) != nullptr, isThere) << status;
        EXPECT_EQ(app->network->sent.size(), requests) << status;
        // Three attempts have two pauses between them: 0.5 + 1 = 1.5 s.
        EXPECT_NEAR(app->stage.clock.game - start, requests == 3 ? 1.5 : 0, 0.2) << status;
    }
    EXPECT_FALSE(app->network->sent[0].headers.Find("Authorization"));
}

TEST_F(JuniorCacheTest, WhatWasLoadedNeedsNoNetworkAgainUnlessItsFileIsDamaged) {
    const std::string apple = "/junior/pictures/things--apple.png", drawing = "/art/things/cat.svg";
    // Both addresses end in the same file name, so the second is answered from memory.
    EXPECT_EQ(Load<RuntimeAudioController>(bark), Load<RuntimeAudioController>("/elsewhere/junior--dog.ogg"));
    EXPECT_EQ(Load<RuntimeImageController>(apple)->pivot, (Vec2{0.5f, 0}));
    EXPECT_TRUE(Load<RuntimeSvgController>(drawing));

    Restart();
    app->network->gone = true;
    EXPECT_GT(Load<RuntimeAudioController>(bark)->Seconds(), 0.2f);
    EXPECT_TRUE(Load<RuntimeImageController>(apple) && Load<RuntimeSvgController>(drawing));

    Restart();
    // These three letters are no sound: the file is removed and fetched once more.
    WriteFile(sounds / "junior--dog.ogg", "Ogg");
    EXPECT_TRUE(Load<RuntimeAudioController>(bark));
    EXPECT_EQ(app->SentTo(bark).size(), 1u);
}

TEST_F(JuniorCacheTest, NoKeyLeadsOutOfTheFolder) {
    AssetFolder& disk = app->Use<RuntimeAudioController>().Disk();
    const std::vector<std::string> keys{"42-7", "..", "", "../../preferences", "a.ogg?v=1", std::string(400, 'x')};
    for (const std::string& key : keys) disk.Write(key, "old");
    for (const std::string& key : keys) disk.Write(key, "of " + key);
    disk.Flush();
    for (const std::string& key : keys) {
        EXPECT_EQ(disk.GetFilePath(key).parent_path(), sounds) << key;
        EXPECT_EQ(ReadFile(disk.GetFilePath(key)), "of " + key);
    }
    EXPECT_EQ(disk.GetFilePath("42-7").filename(), "42-7");
    disk.Clear();
    EXPECT_FALSE(disk.Exists("42-7"));
}

}  // namespace
}  // namespace Kelmo::Junior
