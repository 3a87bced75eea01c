#include "engine/files/files.h"
#include "engine/video/video_player.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

const std::string videoFolder = SOURCE_FOLDER "/src/engine/video/";

TEST(Video, ShowsItsPicturesAtTheirTime) {
    TestApp app;
    const Ref<Node> screen = app.OpenText("film: anchors=fill\n    Picture\n    AudioSource\n    VideoPlayer");
    const Ref<VideoPlayer> player = screen->Get<VideoPlayer>();
    std::string heard;
    player->loaded.Add(*player, [&](bool canBePlayed) { heard += canBePlayed ? "loaded " : "failed "; });
    player->ended.Add(*player, [&] { heard += "ended "; });
    const auto isRed = [&] {
        const Bitmap picture = app.Picture();
        const std::uint8_t* const middle = picture.At(picture.width / 2, picture.height / 2);
        return middle[0] > middle[2];
    };

    player->Load(*ReadFile(videoFolder + "red-then-blue.mp4"));
    app.Until([&] { return !heard.empty(); }, 300);
    EXPECT_TRUE(isRed());
    EXPECT_NEAR(screen->Get<AudioSource>()->Clip()->Seconds(), 1, 0.1);
    player->Play();
    app.Until([&] { return player->Position() > 0.7f; }, 120);
    EXPECT_FALSE(isRed());
    app.Until([&] { return !player->IsPlaying(); }, 120);
    EXPECT_EQ(heard, "loaded ended ");

    std::string late = *ReadFile(videoFolder + "red-then-blue.mp4");
    late.replace(late.find("edts"), 4, "free");  // says that it begins at once
    player->Load(late);
    app.Until([&] { return heard.ends_with("ended loaded "); }, 300);
    EXPECT_TRUE(isRed()) << "the first picture is there before its time";

    player->Load("no film at all");
    app.Until([&] { return heard.ends_with("failed "); }, 300);
    EXPECT_EQ(app.TakeErrors(), "this film has no known format\n");
}

}  // namespace
}  // namespace Kelmo
