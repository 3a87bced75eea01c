#include "app/network/downloader_module.h"
#include "core/audio/audio_manager.h"
#include "testing/ear.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct Downloads : OnlineApp {
    explicit Downloads(Outside& outside) : OnlineApp(outside) {
        Open("audio_manager");
        Open("downloader_module");
    }

    template <class Asset>
    auto Say() {
        return [this](const std::string& url, const Ref<Asset>& asset) {
            said += url.substr(url.rfind('/') + 1) + (asset ? " " : ":none ");
        };
    }
    std::string Take(int frames = 10) {
        Step(frames);
        return std::exchange(said, {});
    }
    std::string Picture(const std::string& name) const { return backend.Address() + "/art/avatars/" + name + ".svg"; }

    const Ref<Ear> warnings = Make<Ear>(*bus, "cmd://the-app/storage-warning");
    std::string said;
};

struct DownloaderModuleTest : testing::Test {
    Outside outside;
    std::optional<Downloads> app{std::in_place, outside};
    Ref<Node> go = app->stage.Root();
    const std::string amina = app->Picture("amina");
    const std::filesystem::path folder = outside.folder.path;

    void Restart() {
        go = nullptr;
        app.reset();
        app.emplace(outside);
        go = app->stage.Root();
    }
};

TEST_F(DownloaderModuleTest, EachNameHasOneCacheAndQuestionsShareTheirFiles) {
    const auto images = app->graph.Get<IImageDownloader>("AvatarCache");
    EXPECT_EQ(images, app->graph.Get<IImageDownloader>("AvatarCache"));
    EXPECT_TRUE(std::filesystem::is_directory(folder / "AvatarCache"));
    app->graph.Get<IImageDownloader>("Questions")->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(app->Take(), "amina.svg ");
    app->network->gone = true;
    app->graph.Get<IFallbackImageDownloader>("_QuestionsL2")->GetImage(amina, app->Say<Sprite>());
    EXPECT_EQ(app->Take(), "amina.svg ");
    DownloaderModule::ClearAssetCache(*app->graph.Get<Device>());
    EXPECT_FALSE(std::filesystem::exists(folder / "QuestionsImage"));
}

TEST_F(DownloaderModuleTest, FiftyPicturesAtOnceComeOnceEachAndAreThereAfterARestart) {
    const auto askForAll = [&] {
        const auto images = app->graph.Get<IImageDownloader>("ContentNavigation");
        for (int i = 0; i < 100; ++i) images->GetImage(amina + "?" + std::to_string(i % 50), go, app->Say<Sprite>());
        app->Until([&] { return std::ranges::count(app->said, ' ') == 100; }, 120);
        EXPECT_EQ(app->said.find("none"), std::string::npos);
    };
    askForAll();
    EXPECT_EQ(app->network->sent.size(), 50u);
    Restart();
    app->network->gone = true;
    askForAll();
}

TEST_F(DownloaderModuleTest, ADamagedFileIsFetchedAnewTheNextTime) {
    app->graph.Get<IImageDownloader>("AvatarCache")->GetImage(amina, go, app->Say<Sprite>());
    app->graph.Get<ITextDownloader>("Boss")->GetText(amina, [](const std::string&) {});
    EXPECT_EQ(app->Take(), "amina.svg ");
    for (const auto& [file, left] : {std::pair("AvatarCache/artavatarsamina.svg", "crumbs"),
                                     {"Boss/Data/artavatarsamina.svg", ""}}) {
        EXPECT_TRUE(Engine::ReadFile(folder / file)->find("<svg") != std::string::npos) << file;
        Engine::WriteFile(folder / file, left);
    }
    Restart();
    const auto images = app->graph.Get<IImageDownloader>("AvatarCache");
    images->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(app->Take(), "amina.svg:none ");
    images->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(app->Take(), "amina.svg ");
    app->graph.Get<ITextDownloader>("Boss")->GetText(amina,
                                                     [&](const std::string& text) { app->said = text.substr(0, 4); });
    EXPECT_EQ(app->Take(), "<svg");
}

TEST_F(DownloaderModuleTest, PicturesThatAPowerCutHasEmptiedAreFetchedAtOnce) {
    const auto show = [&] {
        app->graph.Get<IImageDownloader>("AvatarCache")->GetImage(amina, go, app->Say<Sprite>());
        EXPECT_EQ(app->Take(), "amina.svg ");
    };
    show();
    Engine::WriteFile(folder / "AvatarCache/artavatarsamina.svg", "");
    for (int start = 0; start < 2; ++start) {
        Restart();
        show();
        EXPECT_EQ(app->network->sent.size(), start == 0 ? 1u : 0u);
    }
}

TEST_F(DownloaderModuleTest, ErrorPagesAreNotKept) {
    const auto texts = app->graph.Get<ITextDownloader>("Boss");
    for (int i = 0; i < 2; ++i) {
        texts->GetText(app->Picture("nobody"), [&](const std::string&) { app->said += "answer "; });
        EXPECT_EQ(app->Take(), "answer ");
    }
    EXPECT_EQ(app->network->sent.size(), 2u);
}

TEST_F(DownloaderModuleTest, OnAFullDiskPicturesAreStillShown) {
    const auto images = app->graph.Get<IImageDownloader>("AvatarCache");
    std::filesystem::create_symlink("/dev/full", folder / "AvatarCache/artavatarsamina.svg.part");  // written first
    images->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(app->Take(), "amina.svg ");
    EXPECT_EQ(app->warnings->heard.size(), 1u);
    EXPECT_TRUE(std::filesystem::is_empty(folder / "AvatarCache"));
}

TEST_F(DownloaderModuleTest, WithoutANetworkRequestsWaitForTheUser) {
    const auto images = app->graph.Get<IImageDownloader>("Default");
    const auto batch = Make<Batch>(std::vector{amina, app->Picture("nobody")}, [&] { app->said += "batch "; });
    const auto ask = [&] {
        images->GetImage(amina, go, app->Say<Sprite>());
        app->Until([&] { return !app->hud->errors.empty(); }, 600);
        app->hud->errors.clear();
        EXPECT_EQ(app->Take(), "");
    };
    app->network->gone = true;
    ask();
    app->hud->Abort();
    EXPECT_EQ(app->Take(), "amina.svg:none ") << "who waits goes on without it";
    ask();
    images->Download(batch);
    app->Step(600);
    app->network->gone = false;
    app->hud->Retry();
    EXPECT_TRUE(app->hud->isSpinning);
    EXPECT_EQ(app->Take(), "amina.svg batch ");
    EXPECT_FALSE(app->hud->isSpinning);
    EXPECT_FALSE(batch->isCompletedWithoutErrors);
}

TEST_F(DownloaderModuleTest, WhoeverNeedsWhatIsBeingFetchedAheadIsAskedAboutTheConnection) {
    const auto images = app->graph.Get<IImageDownloader>("Questions");
    const auto ask = [&](const char* name, Offline offline, const char* picture = "amina") {
        const auto batch = Make<Batch>(std::vector{app->Picture(picture)}, [this, name] { app->said += name; });
        batch->offline = offline;
        images->Download(batch);
        return batch;
    };
    app->network->gone = true;
    ask("ahead ", Offline::GiveUp);
    const Ref<Batch> needed = ask("needed ", Offline::AskUser);
    app->Until([&] { return !app->hud->errors.empty(); }, 20 * 60);
    app->network->gone = false;
    app->hud->Retry();
    EXPECT_EQ(app->Take(), "ahead needed ");
    EXPECT_TRUE(needed->isCompletedWithoutErrors);

    app->network->gone = true;
    app->hud->errors.clear();
    ask("ahead ", Offline::GiveUp, "hugo");
    ask("needed ", Offline::AskUser, "hugo");
    app->hud->Abort();
    EXPECT_EQ(app->Take(20 * 60), "ahead needed ");
    EXPECT_TRUE(app->hud->errors.empty()) << "who has said \"Stop\" is not asked again";
}

TEST_F(DownloaderModuleTest, WhoComesBackAfterLeavingIsAskedAboutTheConnectionAgain) {
    const auto images = app->graph.Get<IImageDownloader>("Questions");
    const auto ask = [&](const char* name) {
        images->Download(Make<Batch>(std::vector{amina}, [this, name] { app->said += name; }));
        app->Step(30);
    };
    app->network->gone = true;
    ask("first ");
    app->hud->Abort();  // while the picture is still on its way
    ask("second ");
    app->Step(20 * 60);
    EXPECT_EQ(app->Take(), "first ");
    EXPECT_EQ(app->hud->errors, std::vector{0});
    app->network->gone = false;
    app->hud->Retry();
    EXPECT_EQ(app->Take(), "second ");
}

TEST_F(DownloaderModuleTest, OneStopIsEnoughForAllPicturesOfAScreen) {
    app->network->gone = true;
    const auto images = app->graph.Get<IImageDownloader>("Default");
    for (int i = 0; i < 7; ++i) images->GetImage(amina + "?" + std::to_string(i), go, app->Say<Sprite>());
    app->Until([&] { return !app->hud->errors.empty(); }, 600);
    app->Step(10);  // five have failed, and two are under way
    const std::size_t dialogs = app->hud->errors.size();
    app->hud->Abort();
    EXPECT_EQ(std::ranges::count(app->Take(20 * 60), ' '), 7) << "each of those who wait hears of it";
    EXPECT_EQ(app->hud->errors.size(), dialogs);
}

TEST_F(DownloaderModuleTest, ReleasedPicturesAreAtHandForAWhile) {
    const auto images = app->graph.Get<IImageDownloader>("Default");
    images->GetImage(amina, go, app->Say<Sprite>());
    app->Take();
    images->ReleaseImage(amina);
    EXPECT_FALSE(images->GetImage(amina));
    images->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(std::exchange(app->said, {}), "amina.svg ") << "at once";
    images->ReleaseImage(amina);
    app->Step(61 * 60);
    images->GetImage(amina, go, app->Say<Sprite>());
    EXPECT_EQ(std::exchange(app->said, {}), "");
    go = go->AddChild("screen");
    images->GetImage(amina, go, app->Say<Sprite>());
    go->SetActive(false);
    EXPECT_EQ(app->Take(), "amina.svg ") << "the screen that has closed is not told";
}

TEST_F(DownloaderModuleTest, OnlySoundsThatAreWaitedForAskAboutTheConnection) {
    const auto sounds = app->graph.Get<IAudioDownloader>("ContentNavigation");
    const std::string url = outside.backend.Address() + "/a/b/tone.ogg";
    app->network->gone = true;
    sounds->Prefetch(url, go);
    app->Step(600);
    EXPECT_TRUE(app->hud->errors.empty());
    sounds->GetAudioClip(url, go, app->Say<AudioClip>());
    app->Step(600);
    EXPECT_EQ(app->hud->errors, std::vector{0});
}

TEST_F(DownloaderModuleTest, SoundsLeaveTheRepositoryAndTheDiskTogether) {
    const std::string url = outside.backend.Address() + "/a/b/tone.ogg";
    const std::string file = Engine::ReadFile(SOURCE_FOLDER "/src/engine/sound/tone.ogg").value();
    outside.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = file});
    const auto sounds = app->graph.Get<IAudioDownloader>("Questions");
    const auto repository = app->graph.Get<IAudioclipRepository>();
    sounds->GetAudioClip(url, go,
                         [&](const std::string& url, const Ref<AudioClip>& clip) { repository->Register(url, clip); });
    app->Step(10);
    EXPECT_EQ(Engine::ReadFile(folder / "QuestionsAudio/abtone.ogg"), file);
    sounds->ReleaseAudio(url);
    EXPECT_FALSE(std::filesystem::exists(folder / "QuestionsAudio/abtone.ogg"));
    app->bus->Publish(AudioSignals::cmd_Sfx_Play, url);
    const std::string log = SmartLogger::GetLogger<AudioManager>().GetLastMessages();
    EXPECT_NE(log.find("clip not found '" + url), std::string::npos);
}

}  // namespace
}  // namespace Kelmo
