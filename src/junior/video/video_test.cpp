/*
 * Drives the film player and the veil through a test app at ten frames a second, by taps and by
 * the controllers' own calls. The steps are counted against the delays in the code, so changing a
 * duration there can break a test here.
 */
#include "engine/video/video_player.h"
#include "junior/audio/audio_controller.h"
#include "junior/common/test_services.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/video/video_player_controller.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

// Members are built in the order they are declared: the app needs outside, and films and player
// need the app. All closings are appended to one string, so a film reported twice would show.
struct JuniorVideoTest : testing::Test {
    JuniorVideoTest() {
        app.FetchToken();
        app.frameRate = 10;
        films.OnVideoClosed.Add(*player, [this](bool completed) { closed += completed ? "watched " : "left "; });
    }
    void Play(const std::string& film) { films.Play(app.backend.Address() + "/art/films/" + film); }
    void TapSlider(float share) {
        // Pressed at that share of the slider's width, held for two steps to see the film pause,
        // then released, with three steps for the seek.
        const Vec2 place = app.Find("slide")->Bounds().PointAt({share, 0.5f});
        app.stage.pointers.Press(0, app.finger = place);
        app.Step(2);
        EXPECT_FALSE(player->IsPlaying() || player->IsSeeking()) << "while the slider is held";
        app.Release();
        app.Step(3);
    }

    Outside outside;
    ServicesApp app{outside};
    VideoPlayerController& films = app.Use<VideoPlayerController>();
    const Ref<VideoPlayer> player =
        app.stage.templates.Instantiate("junior_video", app.stage.Root())->GetBelow<VideoPlayer>();
    std::string closed;
};

TEST_F(JuniorVideoTest, AFilmCanBePausedAndSoughtAndClosesItselfAtItsEnd) {
    Play("shapes-nl.mp4");
    app.Until([&] { return player->Position() > 1; }, 50);
    EXPECT_FALSE(app.CanTap("play"));
    app.Tap("junior_video");
    // Four seconds, longer than the 3 of delay and 0.3 of fading.
    app.Step(40);
    EXPECT_FALSE(app.CanTap("play")) << "the controls go again";

    app.Tap("junior_video");
    app.Tap("play");
    // The same four seconds, but paused, so the controls must still be there.
    app.Step(40);
    EXPECT_TRUE(!player->IsPlaying() && app.CanTap("play"));
    TapSlider(0.4f);
    app.SavePicture("junior-video");
    // The film plays on after the seek, so it may be somewhat past 0.4.
    EXPECT_NEAR(player->Position() / player->Seconds(), 0.45f, 0.1f);
    app.Tap("junior_video");
    // The far end stops the film without closing the screen, hence no report yet.
    TapSlider(1);
    EXPECT_TRUE(!player->IsPlaying() && closed.empty());

    // Seeking back works from there too; the rest plays out and closes the screen by itself.
    TapSlider(0.95f);
    app.Until([&] { return !app.Sees("junior_video"); }, 100);
    EXPECT_EQ(closed, "watched ");
    EXPECT_FALSE(films.VideoIsPlaying());
}

TEST_F(JuniorVideoTest, AFilmThatCannotBeOpenedLeavesAWayOut) {
    Play("missing.mp4");
    app.Step(15);
    EXPECT_TRUE(app.HasLogged("missing.mp4\" could not be loaded."));
    app.Tap("close");
    app.Step();
    EXPECT_EQ(closed, "left ");
    EXPECT_NE(app.SentTo("/events").back().body.find("video-skipped"), std::string::npos);

    Play("shapes-nl.mp4");
    // Three seconds, well beyond the 1.5 that the closing of the missing film takes.
    app.Step(30);
    EXPECT_TRUE(app.Sees("junior_video") && player->IsPlaying()) << "the last one's closing must not end this one";
}

TEST_F(JuniorVideoTest, TheVeilLiftsDimsAndTurnsBlackBeforeItCallsBack) {
    const Ref<Picture> veil = app.stage.templates.Instantiate("junior_veil", app.stage.Root())->Get<Picture>();
    FadeToBlackController& fades = app.Use<FadeToBlackController>();
    EXPECT_EQ(veil->color.a, 1);
    app.Step(14);
    EXPECT_FALSE(veil->IsEnabled());
    fades.Dim(true);
    app.Step(11);
    EXPECT_FLOAT_EQ(veil->color.a, 0.55f);

    float alphaThen = 0;
    fades.FadeToBlack([&] { alphaThen = veil->color.a; });
    // Blackening takes 0.8 seconds: after seven steps the callback is still to come, after nine it
    // has run at full alpha.
    app.Step(7);
    EXPECT_EQ(alphaThen, 0);
    app.Step(2);
    EXPECT_EQ(alphaThen, 1);
    EXPECT_FALSE(app.Sees("waiting"));
    // Half a second after the black is complete.
    app.Step(5);
    EXPECT_TRUE(app.Sees("waiting")) << "Mivo, where it stays black";
    fades.FadeOut();
    // Gone without a step, as each new fade switches it off first.
    EXPECT_FALSE(app.Sees("waiting"));
}

}  // namespace
}  // namespace Kelmo::Junior
