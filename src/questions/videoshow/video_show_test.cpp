#include "core/signals/mission_signals.h"
#include "engine/scene/wake_lock.h"
#include "questions/videoshow/video_show_question.h"
#include "testing/mission_app.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Json FilmToWatch(const std::string& url = "file://" SOURCE_FOLDER "/assets/art/films/clock-nl.mp4") {
    return {{"question_type", "videoshow"}, {"display_type", "standard"}, {"can_display_question_text", true},
            {"question", "Van drie uur tot vier uur"}, {"video_url", url}, {"answers", Json::array()}};
}

class Audience : public Object, public IFrameRateAdjuster {
    DESCRIBED
public:
    void SetEnableFrameRateAdjuster(bool on) override { mayIdle = on; }
    void Show() { seesHeader = true; }
    void Hide() { seesHeader = false; }
    void Close() { wantsToLeave = true; }
    bool mayIdle = true, seesHeader = true, wantsToLeave = false;
};
DESCRIBE(Audience,
    on<&T::Show>(MissionSignals::cmd_mission_header_show),
    on<&T::Hide>(MissionSignals::cmd_mission_header_hide),
    on<&T::Close>(MissionSignals::cmd_navigation_screenstack_close))

TEST(VideoShow, HasTheScreenAndKeepsTheDeviceAwakeUntilItsEnd) {
    QuestionApp app;
    const Ref<Audience> audience = Make<Audience>();
    app.bus->Register(*audience);
    app.graph.Provide<IFrameRateAdjuster>(audience);
    for (int showing = 0; showing < 4; ++showing) {
        app.Show(FilmToWatch("file://" SOURCE_FOLDER "/src/engine/video/red-then-blue.mp4"));
        app.Until([&] { return app.Find("frames")->Get<VideoPlayer>()->IsPlaying(); }, 300);
        EXPECT_FALSE(audience->seesHeader || audience->mayIdle);
        EXPECT_TRUE(app.stage.Shared<WakeLock>().IsHeld());
        app.Tap("cinema.close");
        app.Until([&] { return !app.Reports().empty(); }, 400);
        EXPECT_EQ(app.Reports(), "right \"\"");
        EXPECT_TRUE(audience->seesHeader && audience->mayIdle && audience->wantsToLeave);
        EXPECT_FALSE(app.stage.Shared<WakeLock>().IsHeld());
    }
}

TEST(VideoShow, SeeksWhenTheFingerLetsGoAndEndsAtTheEndOfTheBar) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide}) {
        QuestionApp app(canvas);
        app.Show(FilmToWatch());
        const Ref<VideoPlayer> player = app.Find("frames")->Get<VideoPlayer>();
        app.Until([&] { return player->IsPlaying(); }, 300);
        EXPECT_EQ(app.Find("cinema")->rotation.z != 0, canvas.y > canvas.x);
        EXPECT_FALSE(app.CanTap("seekBar"));
        app.Tap("cinema");
        app.Step(30);
        app.Press("seekBar");
        app.Step(200);
        EXPECT_FALSE(player->IsPlaying());
        EXPECT_LT(player->Position(), 2);
        app.Release();
        app.Until([&] { return player->IsPlaying(); }, 300);
        EXPECT_NEAR(player->Position(), player->Seconds() / 2, 0.5f);
        EXPECT_NEAR(app.Find("seekBar")->Get<SliderPro>()->Value(), 0.5f, 0.02f);
        app.SavePicture(canvas.y > canvas.x ? "film-upright" : "film-wide");
        app.Step(180);
        EXPECT_FALSE(app.CanTap("seekBar")) << "the controls go by themselves";

        app.Tap("cinema");
        app.Press("seekBar");
        const Node& bar = *app.Find("seekBar");
        const Vec2 end = bar.toStage * Vec2{bar.rect.max.x, 0};
        app.stage.pointers.Move(0, end);
        app.Step();
        app.stage.pointers.Release(0, end);
        app.Step(2);
        EXPECT_EQ(app.Reports(), "right \"\"");
    }
}

TEST(VideoShow, WaitsBehindADialogAndHasTheScreenAgainAfterAnotherOne) {
    MissionApp app;
    app.Play("sums/eendjes-tellen/1");
    app.Until([&] { return app.Sees("frames") && app.Find("frames")->Get<VideoPlayer>()->IsPlaying(); }, 600);
    const Ref<VideoPlayer> player = app.Find("frames")->Get<VideoPlayer>();
    app.Tap("cinema.close");
    app.Until([&] { return app.Sees("exit_quiz_modal"); }, 60);
    app.Step(30);
    EXPECT_FALSE(player->IsPlaying());
    app.Tap("exit_quiz_modal.modal_button");
    app.Step(60);
    EXPECT_TRUE(player->IsPlaying());

    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);  // below another screen
    app.Step(30);
    mission->SetActive(true);
    app.Step(60);
    EXPECT_FALSE(app.CanTap("header.closeButton"));
}

TEST(VideoShow, GoesOnWithoutItsFilm) {
    QuestionApp app;
    app.Show(FilmToWatch("file:///nowhere.mp4"));
    app.Until([&] { return !app.Reports().empty(); }, 2000);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

}  // namespace
}  // namespace Kelmo
