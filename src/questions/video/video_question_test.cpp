#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "questions/video/video_manager_select_small_ui.h"
#include "questions/video/video_player_manager.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

const std::string film = "file://" SOURCE_FOLDER "/src/engine/video/red-then-blue.mp4";

Json VideoQuestion(bool isLayoutV2, const std::string& video_url) {
    return {{"question_type", "select"}, {"display_type", "standard"}, {"layout_v2", isLayoutV2},
            {"can_display_question_text", true}, {"question", "Welke kleur zie je het eerst?"},
            {"video_url", video_url},
            {"answers", {{{"answer", "rood"}, {"is_correct", true}}, {{"answer", "blauw"}}}}};
}

const std::string longFilm = "file://" SOURCE_FOLDER "/assets/art/films/counting-nl.mp4";

Ref<VideoPlayer> AwaitFilm(QuestionApp& app) {
    const Ref<VideoPlayer> player = app.Find("frames")->Get<VideoPlayer>();
    app.Until([&] { return player->IsPlaying(); }, 300);
    return player;
}

void PressButton(QuestionApp& app, const std::string& name) {
    app.Tap(name);
    app.Step(30);
}

TEST(VideoQuestions, PlayByThemselvesAndGiveWayToAFingerOrAVoice) {
    QuestionApp app;
    app.Show(VideoQuestion(true, longFilm));
    const Ref<VideoPlayer> player = AwaitFilm(app);
    Speaker& speaker = app.stage.Shared<Speaker>();
    speaker.SetLevel("SoundVol", -80);
    const auto isLoud = [](float sample) { return std::abs(sample) > 0.05f; };
    app.Until([&] { return std::ranges::any_of(speaker.Heard(), isLoud); }, 120);  // also without effects
    PressButton(app, "select_video.play");
    EXPECT_FALSE(player->IsPlaying());
    PressButton(app, "select_video.play");
    EXPECT_TRUE(player->IsPlaying());
    app.bus->Publish(AudioSignals::cmd_Clip_Play, Ref<AudioClip>());
    app.Step(300);
    EXPECT_FALSE(player->IsPlaying());
    app.SavePicture("question-video");
    PressButton(app, "select_video.play");
    app.TapText("rood");
    app.Step(100);
    EXPECT_FALSE(player->IsPlaying()) << "who answers has seen enough";
    EXPECT_EQ(app.Reports(), "right \"rood\"");
}

TEST(VideoQuestions, FillTheScreenAndLeaveNothingThere) {
    QuestionApp app;
    const Ref<Node> screens = app.OpenText("screens: anchors=fill");
    app.graph.Provide(screens, "go://main-screens");
    app.Show(VideoQuestion(true, longFilm));
    const Ref<VideoPlayer> player = AwaitFilm(app);
    PressButton(app, "fullScreen");
    EXPECT_NEAR(app.Find("screens.screen")->Bounds().Size().y, screens->rect.Size().y, 1);
    EXPECT_TRUE(player->IsPlaying());
    app.SavePicture("question-video-full");
    PressButton(app, "fullScreen");
    EXPECT_TRUE(screens->Children().empty());
    PressButton(app, "fullScreen");
    app.Find("question_screens")->Destroy();
    app.Step(2);
    EXPECT_TRUE(screens->Children().empty());
}

TEST(VideoQuestions, GoOnThreeSecondsAfterTheLastTouchUnlessThereAreAnswers) {
    for (const bool hasAnswers : {false, true}) {
        QuestionApp app;
        Json question = VideoQuestion(true, film);
        if (!hasAnswers) question["answers"] = Json::array();
        app.Show(question);
        const Ref<VideoPlayer> player = AwaitFilm(app);
        app.Until([&] { return !player->IsPlaying(); }, 400);
        app.Step(150);
        PressButton(app, "select_video.play");
        app.Until([&] { return !player->IsPlaying(); }, 400);
        app.Step(150);
        app.TapText("Welke kleur zie je het eerst?");
        app.Step(150);
        EXPECT_EQ(app.Reports(), "");
        app.Step(40);
        EXPECT_EQ(app.Reports(), hasAnswers ? "" : "right \"\"");
    }
}

class HeaderListener : public Object {
    DESCRIBED
public:
    void Show() { isShown = true; }
    void Hide() { isShown = false; }
    void Close() { isLeft = true; }
    bool isShown = true, isLeft = false;
};
DESCRIBE(HeaderListener,
    on<&T::Show>(MissionSignals::cmd_mission_header_show),
    on<&T::Hide>(MissionSignals::cmd_mission_header_hide),
    on<&T::Close>(MissionSignals::cmd_navigation_close))

TEST(VideoQuestions, HideTheHeaderUntilTheyAreAnswered) {
    QuestionApp app;
    const Ref<HeaderListener> header = Make<HeaderListener>();
    app.bus->Register(*header);
    app.Show(VideoQuestion(false, film));
    app.Step(10);  // the film lasts a second
    EXPECT_FALSE(header->isShown);
    app.SavePicture("question-film-alone");
    app.Tap("exit");
    app.Step(30);
    EXPECT_TRUE(header->isLeft) << "the child can leave all the same";
    app.TapText("rood");
    app.Step(2);
    EXPECT_TRUE(header->isShown);
    EXPECT_FALSE(app.Sees("exit"));
}

TEST(VideoQuestions, MakeRoomWhenTheyHaveEnded) {
    QuestionApp app;
    app.Show(VideoQuestion(false, film));
    EXPECT_TRUE(app.Sees("question_video"));
    app.Until([&] { return !app.Sees("question_video"); }, 400);
    app.TapText("rood");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \"rood\"");
}

TEST(VideoQuestions, CanBeAnsweredWithoutTheirFilm) {
    QuestionApp app;
    app.Show(VideoQuestion(false, "file:///nowhere.mp4"));
    app.Until([&] { return !app.Sees("question_video"); }, 2000);
    app.Step(60);
    app.TapText("blauw");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "wrong \"blauw\"");
}

TEST(VideoQuestions, DoNotBeginOnceTheyAreAnswered) {
    QuestionApp app;
    app.questionFiles->files = {"question.ogg"};
    Json question = VideoQuestion(true, film);
    question["audio_url"] = "question.ogg";
    for (const bool isAnswered : {false, true}) {
        app.Show(question);
        if (isAnswered) app.TapText("rood");
        app.Step(60);
        EXPECT_EQ(app.Find("frames")->Get<VideoPlayer>()->IsPlaying(), !isAnswered);
    }
}

TEST(VideoQuestions, ControlsOfASmallFilmGrowWhenItFillsTheScreen) {
    TestApp app;
    const Ref<Node> film = app.OpenText(R"(film: size=600,400
    VideoManagerSelectSmallUI playImageLayoutElement=play bottomContainerLayoutElement=bar)"
                                          R"( fullScreenBottomContainerLayoutElement=grow handleContainerRect=slide
    play:
        Picture
    bar: size=400,60
        slide: anchors=fill
            Picture
    grow:
        Picture)");
    const Ref<VideoManagerSelectSmallUI> controls = film->Get<VideoManagerSelectSmallUI>();
    const struct {
        bool isFullScreen;
        float play, bar, slide;
    } cases[] = {{false, 120, 60, 400 - 2 * 18}, {true, 240, 120, 400 - 2 * 48}};
    for (const auto& [isFullScreen, play, bar, slide] : cases) {
        controls->SetSmallSize(true, isFullScreen);
        controls->SetSmallSize(false, !isFullScreen);
        app.Step();
        EXPECT_EQ(film->Find("play")->preferred, Vec2(play, play));
        EXPECT_EQ(film->Find("bar")->preferred.y, bar);
        EXPECT_EQ(film->Find("grow")->preferred.x, bar);
        EXPECT_EQ(film->Find("slide")->rect.Size().x, slide);
    }
}

}  // namespace
}  // namespace Kelmo
