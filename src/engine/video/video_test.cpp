#include "engine/files/files.h"
#include "engine/video/video_player.h"
#include "testing/local_backend.h"
#include "testing/test_app.h"
#include "testing/web_server.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

const std::string redThenBlue = SOURCE_FOLDER "/src/engine/video/red-then-blue.mp4";
const std::string longFilm = "/art/films/clock-nl.mp4";

struct FilmApp : TestApp {
    FilmApp() {
        player->loaded.Add(*player, [this](bool canBePlayed) { heard += canBePlayed ? "loaded " : "refused "; });
        player->seeked.Add(*player, [this] { heard += "seeked "; });
        player->ended.Add(*player, [this] { heard += "ended "; });
        player->failed.Add(*player, [this] { heard += "failed "; });
    }
    std::string Next() {
        Until([&] { return !heard.empty(); }, 3000);
        return std::exchange(heard, {});
    }
    bool IsRed() {
        const Bitmap picture = Picture();
        const std::uint8_t* const middle = picture.At(picture.width / 2, picture.height / 2);
        return middle[0] > middle[2];
    }
    bool SoundsWithin(int frames) {
        const auto isLoud = [](float value) { return std::abs(value) > 0.01f; };
        for (; frames > 0; --frames, Step())
            if (std::ranges::any_of(stage.Shared<Speaker>().Heard(), isLoud)) return true;
        return false;
    }

    const Ref<VideoPlayer> player =
        OpenText("film: anchors=fill\n    Picture\n    AudioSource\n    VideoPlayer")->Get<VideoPlayer>();
    std::string heard;
};

TEST(Video, ShowsItsPicturesAtTheirTime) {
    FilmApp app;
    app.player->Open("file://" + redThenBlue);
    EXPECT_EQ(app.Next(), "loaded ");
    for (int round = 0; round < 2; ++round) {
        app.player->Play();
        app.Step(15);
        EXPECT_TRUE(app.IsRed());
        app.Until([&] { return app.player->Position() > 0.7f; }, 35);
        EXPECT_FALSE(app.IsRed());
        EXPECT_EQ(app.Next(), "ended ");
    }

    const TempFolder folder;
    std::string late = *ReadFile(redThenBlue);
    late.replace(late.find("edts"), 4, "free");  // says that it begins at once
    WriteFile(folder.path + "/late.mp4", late);
    app.player->Open("file://" + folder.path + "/late.mp4");
    EXPECT_EQ(app.Next(), "loaded ");
    EXPECT_TRUE(app.IsRed()) << "the first picture is there before its time";

    app.player->Seek(0.1f);
    app.Step();
    app.player->SeekFrame(app.player->FrameCount() - 1);
    EXPECT_EQ(app.Next(), "seeked ") << "once, for the last one";
    EXPECT_FALSE(app.IsRed());
    EXPECT_FALSE(app.player->IsPlaying());
}

TEST(Video, StreamsFromTheServerAndSeeksBothWays) {
    LocalBackend backend;
    FilmApp app;
    app.player->Open(backend.Address() + longFilm);
    ASSERT_EQ(app.Next(), "loaded ");
    EXPECT_EQ(app.player->Size(), (Vec2{960, 540}));
    const Bitmap first = app.Picture();

    const float late = app.player->Seconds() - 5;
    app.player->Seek(late);
    app.player->Play();
    EXPECT_EQ(app.Next(), "seeked ");
    app.Step(120);
    EXPECT_NEAR(app.player->Position(), late + 2, 0.1);
    EXPECT_TRUE(app.SoundsWithin(90));
    EXPECT_NE(app.Picture().bytes, first.bytes);

    app.player->Pause();
    app.Step(3);
    EXPECT_FALSE(app.SoundsWithin(30));
    app.player->Seek(0);
    EXPECT_EQ(app.Next(), "seeked ");
    EXPECT_EQ(app.Picture().bytes, first.bytes);
}

TEST(Video, BeginsBeforeItIsWholeAndTellsWhenItBreaksOff) {
    const std::string film = *ReadFile(SOURCE_FOLDER "/assets" + longFilm);
    const WebServer server([&](const std::string& request) {
        if (request.find("/half") == request.npos) return std::string("HTTP/1.1 200 OK\r\n\r\n#EXTM3U\nfile:///x.mp4");
        return FormatText("HTTP/1.1 200 OK\r\nContent-Length: {0}\r\n\r\n", film.size()) +
               film.substr(0, film.size() / 2);
    });
    FilmApp app;
    app.frameRate = 5;
    app.player->Open(server.url + "/half");
    ASSERT_EQ(app.Next(), "loaded ");
    app.player->Play();
    app.Until([&] { return app.player->Position() > 2; }, 20);
    EXPECT_EQ(app.Next(), "failed ");
    EXPECT_FALSE(app.player->IsPrepared());

    for (const std::string& url : {server.url + "/list.m3u8", "concat:" + redThenBlue, std::string("file:///dev/zero"),
                                   std::string()}) {
        app.player->Open(url);
        EXPECT_EQ(app.Next(), "refused ") << url;
    }
}

}  // namespace
}  // namespace Kelmo
