#include "account/users/base_user.h"
#include "core/audio/audio_signals.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/user_signals.h"
#include "engine/animation/particle_system.h"
#include "engine/canvas/groups.h"
#include "engine/models/figure.h"
#include "engine/text/text.h"
#include "mission/question/did_you_know_model.h"
#include "mission/question/mission_screen.h"
#include "mission/views/card_mission_headers.h"
#include "mission/views/mission_header_tab.h"
#include "testing/eye.h"
#include "testing/mission_app.h"
#include "ui/buttons/kelmo_button.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

class Listener : public Object {
    DESCRIBED
public:
    void OnSound(const std::string& clip) { heard += clip.substr(clip.rfind('/') + 1) + " "; }
    void OnRun() { heard += "run "; }
    std::string Take() { return std::exchange(heard, {}); }

private:
    std::string heard;
};
DESCRIBE(Listener, on<&T::OnSound>(AudioSignals::cmd_Sfx_Play), on<&T::OnRun>(GameSignals::cmd_lane_chooser_play))

struct MissionViewsTest : testing::Test {
    MissionViewsTest() {
        app.Open("audio_manager");
        app.graph.Provide<IImageDownloader>(app.questionFiles, "Default");
        app.bus->Register(*ears);
        app.Play("sums/tafels/1");
        NextQuestion();
    }
    void NextQuestion() {
        app.Until([this] { return bool(app.Question()); }, 150);
        app.Step(60);
    }
    void Answer(bool isCorrect) { app.Question()->context->AnswerAndNext(isCorrect); }
    void AnswerUntilFact(float delay = 0) {  // of the network
        for (int i = 0; i < 2; ++i) {
            Answer(true);
            NextQuestion();
        }
        app.network->delay = delay;
        Answer(true);
        app.Step(60);
    }
    void ShowFact(const char* json) {
        const auto fact = app.graph.Get<DidYouKnowModel>();
        fact->SetJsonQuestion(Json::parse(json));
        app.bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_show, IMissionScreenModel{fact, nullptr});
        app.Step(60);
    }
    Ref<ChestRewardModel> FindChest() {  // after the last question
        const auto session = app.graph.Get<QuizSessionManager>();
        session->chest_reward = Make<ApiAction>();
        session->ChestReward = Make<ChestRewardModel>();
        app.graph.Get<DidYouKnowModel>()->opensChest = true;
        ShowFact(R"({"did_you_know": "Bees dance."})");
        return session->ChestReward;
    }
    float HeightOfCard() { return app.Find("imageBackground.card")->Bounds().max.y; }
    std::string Words(const std::string& path) { return app.Find(path)->Get<Text>()->text; }

    MissionApp app;
    const Ref<Listener> ears = Make<Listener>();
};

// ---- The fact after an answer

TEST_F(MissionViewsTest, TheMissionGoesOnWhenTheFactHasBeenRead) {
    AnswerUntilFact(2);
    const Ref<PlayItem> answered = app.Question();
    const Ref<Node> goOn = app.Find("ctaButton");
    EXPECT_FALSE(goOn->Get<KelmoButton>()->Interactable()) << "the answer is still on its way";
    const Ref<Picture> arrow = app.Find("ctaButton.button_icon")->Get<Picture>();
    const Color brown = arrow->color;
    for (const bool on : {false, true}) goOn->SetActive(on);
    EXPECT_EQ(arrow->color, brown) << "also when something has covered it";
    app.Step(120);
    app.SavePicture("mission-fact");
    app.Tap("ctaButton");
    NextQuestion();
    EXPECT_NE(app.Question(), answered);
    EXPECT_FALSE(app.Find("didYouKnowScreen.did_you_know")->Get<CanvasGroup>()->blocksTouches);
}

TEST_F(MissionViewsTest, EnterGoesOnForWhoeverTypes) {
    for (int i = 0; i < 2; ++i) {
        Answer(true);
        NextQuestion();
    }
    const Ref<PlayItem> typed = app.Question();
    app.Type("41");  // is 4 x 10
    app.Type(Key::Enter);
    app.Until([&] { return app.Find("did_you_know")->Get<CanvasGroup>()->alpha > 0; }, 300);
    app.Step(60);
    app.Type(Key::Enter);
    NextQuestion();
    EXPECT_NE(app.Question(), typed);
}

TEST_F(MissionViewsTest, TheChildsOwnAvatarReactsToTheAnswer) {
    const auto clip = [&] { return app.Find("avatar_figure")->Get<Animator>()->State(); };
    const auto user = Make<BaseUser>();
    user->avatar_3d_name = "penguin";
    app.bus->Publish(UserSignals::model_CurrentUser, user);
    AnswerUntilFact();
    EXPECT_TRUE(app.stage.Shared<Models>().IsInMemory("Essentials/Avatars/penguin"));
    EXPECT_EQ(clip().find("DYKCorrect"), 0) << clip();
    app.Tap("did_you_know");
    app.Step(25);
    EXPECT_EQ(clip().find("Idle"), 0) << clip();

    for (const bool isAlone : {false, true}) app.bus->Publish(Signals3DEssentials::cmd_toggle_avatar, isAlone);
    app.graph.Get<DidYouKnowModel>()->isCorrectAnswer = false;
    ShowFact(R"({"did_you_know": "Bees dance."})");
    EXPECT_EQ(clip(), "DYKIncorrect");
    app.SavePicture("mission-fact-wrong");
}

TEST(MissionFact, QuestionAndRightAnswerStayInSight) {
    const struct {
        Vec2 window;
        const char *level, *tapped, *right;
    } cases[] = {
        {TestApp::phone, "sums/tafels/1", "12", "15"},
        {TestApp::phoneOnItsSide, "sums/tafels/1", "12", "15"},
        {{3072, 1920}, "sums/tafels/1", "12", "15"},
        {TestApp::phone, "sums/tafels/3", "63", "56"},  // with a fact that is for everybody
        {TestApp::phone, "sums/tafels/3", "56", "56"},
        {TestApp::phoneOnItsSide, "sums/tafels/3", "56", "56"},
    };
    for (const auto& [window, level, tapped, right] : cases) {
        MissionApp app;
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Play(level);
        app.Until([&] { return bool(app.Question()); }, 150);
        app.Step(60);
        app.TapText(tapped);
        app.Step(300);
        app.SavePicture(FormatText("reason-{0}-{1}", tapped, window.x));
        const float card = app.Find("panelWithContent")->Bounds().max.y;
        const Ref<Node> avatar = app.Sees("panelWithContent.avatar") ? app.Find("panelWithContent.avatar") : nullptr;
        for (const Ref<Text>& text : app.Find("questions")->GetAllBelow<Text>()) {
            if (text->text != right) continue;
            const Rect answer = text->node->Bounds();
            EXPECT_GT(answer.min.y, card) << level << window.x;
            if (avatar) EXPECT_LT(answer.max.x, avatar->Bounds().Centre().x) << level << window.x;
        }
        app.Tap("ctaButton");
        app.Step(120);
        EXPECT_EQ(app.Find("belowHeader.asked")->scale.x, 1) << "the next question is as large as ever";
    }
}

TEST(MissionFact, QuestionStandsWhereItStoodWhenTheWindowHasItsShapeAgain) {
    MissionApp app;
    const auto turn = [&](Vec2 window) {
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Step(60);
    };
    const auto size = [&] { return app.Find("belowHeader.asked")->scale.x; };
    turn(TestApp::phoneOnItsSide);
    app.Play("sums/tafels/1");
    app.Until([&] { return bool(app.Question()); }, 150);
    app.Step(60);
    app.TapText("12");
    app.Step(300);
    app.frameRate = 12;  // a slow machine moves far in a frame
    const float before = size();
    turn(TestApp::phone);
    turn(TestApp::phoneOnItsSide);
    EXPECT_NEAR(size(), before, 0.001f);
}

// The card comes at once after a right answer, while the keys are still leaving.
TEST(MissionFact, CoversNoTypedAnswerAndNeitherDoesWhoStandsOnIt) {
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide, {3415, 1920}}) {
        MissionApp app;
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Play("sums/tafels/2");
        const auto nextQuestion = [&] {
            app.Until([&] { return bool(app.Question()); }, 300);
            app.Step(60);
        };
        for (int i = 0; i < 2; ++i) {
            nextQuestion();
            app.Question()->context->AnswerAndNext(true);
        }
        nextQuestion();
        app.Type("12");
        app.Type(Key::Enter);
        app.Step(120);
        app.SavePicture(FormatText("mission-fact-typed-{0}", window.x));
        constexpr float air = 0.22f;  // beside the guest's figure
        const Rect answer = app.Find("openQuestionAnswerPanel.frame")->Bounds();
        EXPECT_GT(answer.min.y, app.Find("panelWithContent")->Bounds().max.y) << window.x;
        EXPECT_LT(answer.max.x, app.Find("did_you_know.avatar")->Bounds().PointAt({air, 0}).x) << window.x;
        EXPECT_EQ(Eye(app.stage).Complaints(), "") << window.x;
    }
}

TEST(MissionFact, APassageStillScrolls) {
    MissionApp app;
    app.Play("reading/verhalen/3");
    app.Until([&] { return bool(app.Question()); }, 150);
    app.Question()->context->AnswerAndNext(false);
    app.Step(300);
    const Ref<Node> passage = app.Find("reader"), card = app.Find("panelWithContent");
    const Vec2 finger = app.Find("paper")->Bounds().Centre(), above = finger + Vec2{0, 100};
    for (const char* state : {"the card is there", "a tap has put it away"}) {
        passage->position.y = 0;
        app.stage.pointers.Scroll(0, finger, {0, -1});
        app.Step();
        const float scrolled = passage->position.y, placeOfCard = card->position.y;
        EXPECT_GT(scrolled, 0) << state;
        app.stage.pointers.Press(0, finger);
        app.Step();
        app.stage.pointers.Move(0, above);
        app.Step();
        app.stage.pointers.Release(0, above);
        app.Step(30);
        EXPECT_GT(passage->position.y, scrolled) << state;
        EXPECT_EQ(card->position.y, placeOfCard) << state;
        app.Tap("did_you_know");
        app.Step(60);
    }
    app.Find("sheet")->Get<ScrollRectPro>()->SetEnabled(false);
    const float atRest = passage->position.y;
    app.stage.pointers.Scroll(0, finger, {0, 1});
    app.Step();
    EXPECT_EQ(passage->position.y, atRest) << "nothing would bring it back from beyond its edge";
}

TEST_F(MissionViewsTest, TheCardGivesWayToTheQuestion) {
    AnswerUntilFact();
    const float shown = HeightOfCard();
    app.Tap("did_you_know");
    app.Step(3);
    app.Tap("did_you_know");  // too soon
    app.Step(30);
    EXPECT_LT(HeightOfCard(), app.Find("ctaButton")->Bounds().min.y);
    app.Tap("did_you_know");
    app.Step(60);
    EXPECT_EQ(HeightOfCard(), shown);
}

TEST_F(MissionViewsTest, TheCardStandsOnTheLowerEdgeOfAnyWindow) {
    AnswerUntilFact();
    for (const Vec2 window : {TestApp::phoneOnItsSide, TestApp::phone, TestApp::tablet}) {
        app.stage.screen.pixels = window;
        app.Step(60);
        const Rect screen = app.stage.Root().Bounds(), card = app.Find("panelWithContent")->Bounds();
        const Rect buttons = app.Find("panelWithButtons")->Bounds();
        EXPECT_NEAR(std::min(card.min.y, buttons.min.y), screen.min.y, 1) << window.x;
        EXPECT_GE(card.max.y, buttons.max.y - 1) << window.x;
        EXPECT_TRUE(app.CanTap("ctaButton")) << window.x;
    }
}

TEST_F(MissionViewsTest, TheCardShowsWhatThereIs) {
    const struct {
        const char* fact;
        bool text, speakerBeside, speakerAlone, kelmo;
    } cases[] = {
        {R"({"did_you_know": "Bees dance.", "did_you_know_audio_url": "bees.ogg"})", true, true, false, true},
        {R"({"did_you_know": "Bees dance.", "avatar_visible": false})", true, false, false, false},
        {R"({"did_you_know_audio_url": "bees.ogg"})", false, false, true, true},
        {R"({"did_you_know": "Bees dance.", "did_you_know_audio_url": "bees.ogg",
             "did_you_know_show_status": "correct"})",
         false, false, false, true},
        {R"({"avatar_visible": false})", false, false, false, false},
    };
    for (const auto& [fact, text, speakerBeside, speakerAlone, kelmo] : cases) {
        ShowFact(fact);
        EXPECT_EQ(app.Sees("dykContent"), text) << fact;
        EXPECT_EQ(app.Sees("cardTitle"), text || speakerAlone) << fact;
        EXPECT_EQ(app.Sees("audioButtonWithText"), speakerBeside) << fact;
        EXPECT_EQ(app.Sees("audioButton"), speakerAlone) << fact;
        EXPECT_EQ(app.Sees("did_you_know.avatar"), kelmo) << fact;
    }
}

TEST_F(MissionViewsTest, TheLastAnswerOpensTheChest) {
    FindChest()->coins = 50;
    app.SavePicture("chest-button");
    app.Tap("ctaButton");
    app.Tap("ctaButton");  // as children do
    app.Step(58);
    app.SavePicture("chest-closed");
    app.Tap("did_you_know");
    app.Step(170);
    EXPECT_EQ(Words("chestReward.amount"), "+50");
    EXPECT_LT(HeightOfCard(), app.Find("did_you_know")->Bounds().min.y) << "no tap brings it back";
    app.SavePicture("chest-open");
    app.Step(120);
    EXPECT_EQ(app.Find("did_you_know")->Get<CanvasGroup>()->alpha, 0) << "the mission goes on";
}

TEST_F(MissionViewsTest, AChestThatAnotherScreenHasCoveredLeadsOnAfterwards) {
    FindChest()->coins = 50;
    app.Tap("ctaButton");
    app.Step(60);
    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);
    app.Step(300);
    mission->SetActive(true);
    app.Step(60);
    EXPECT_EQ(app.Find("did_you_know")->Get<CanvasGroup>()->alpha, 0);
}

TEST_F(MissionViewsTest, AGameInTheChestCanBePlayedOrNot) {
    ears->Take();
    for (const bool plays : {true, false}) {
        FindChest()->runner = Make<ApiAction>();
        app.Tap("ctaButton");
        app.Step(240);
        EXPECT_FALSE(app.Sees("chestReward.coins"));
        app.SavePicture("chest-game");
        app.Tap(plays ? "ctaButton" : "secondaryButton");
        app.Step(80);
        EXPECT_EQ(ears->Take().find("run ") != std::string::npos, plays);
        EXPECT_EQ(app.Find("did_you_know")->Get<CanvasGroup>()->alpha, 0);
    }
}

TEST_F(MissionViewsTest, TheButtonsOfAGameFollowTheChestIntoAWindowOfAnotherShape) {
    const Vec2 upright = app.stage.screen.pixels;
    const auto turn = [this](Vec2 window) {
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Step(10);
    };
    turn(TestApp::phoneOnItsSide);
    FindChest()->runner = Make<ApiAction>();  // after a fact that had the buttons beside it
    app.Tap("ctaButton");
    app.Step(240);
    app.SavePicture("chest-game-wide");
    EXPECT_EQ(Eye(app.stage).Complaints(), "");
    for (const Vec2 window : {TestApp::phoneOnItsSide, upright, TestApp::phoneOnItsSide}) {
        turn(window);
        EXPECT_TRUE(app.CanTap("ctaButton"));
        EXPECT_EQ(app.Sees("wide.buttons.ctaButton"), window != upright);
    }
}

// ---- Progress and coins

TEST_F(MissionViewsTest, TheHeaderTellsHowFarTheChildIs) {
    EXPECT_EQ(Words("header.coinHolder.label"), "0");
    EXPECT_FALSE(app.Sees("progressBar.bar"));
    Answer(true);
    app.Step(5);
    EXPECT_EQ(Words("header.coinHolder.label"), "2");
    EXPECT_NEAR(app.Find("progressBar.bar")->Bounds().Size().x, app.Find("progressBar")->Bounds().Size().x / 10, 1);
}

TEST_F(MissionViewsTest, TheBarHasTheColourOfEachMission) {
    const auto colour = [this] { return app.Find("progressBar.bar")->Get<Picture>()->color; };
    Answer(true);
    NextQuestion();
    const Color ofSums = colour();
    app.bus->Publish(MissionSignals::cmd_mission_playlist_suggested_mission_tapped,
                     app.Quiz("animals/dieren-om-je-heen/1"));
    NextQuestion();
    Answer(true);
    NextQuestion();
    EXPECT_NE(colour(), ofSums);
}

TEST_F(MissionViewsTest, TheHeaderIsThereAgainWhenAnotherScreenHasCoveredIt) {
    Answer(true);
    NextQuestion();
    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);
    mission->SetActive(true);
    app.Step(60);
    EXPECT_EQ(Words("header.coinHolder.label"), "2");
    app.Tap("closeButton");
    app.Until([this] { return app.Sees("exit_quiz_modal"); }, 60);
}

TEST_F(MissionViewsTest, TheChestStandsAtTheEndOfTheBar) {
    const float wholeBar = app.Find("progressBar")->Bounds().Size().x;
    app.bus->Publish(MissionSignals::cmd_chest_reward_header_visibility, true);
    app.Step();
    EXPECT_LT(app.Find("progressBar")->Bounds().max.x, app.Find("header.chest")->Bounds().max.x);
    app.bus->Publish(MissionSignals::cmd_chest_reward_header_removeicon);
    app.Step(60);
    EXPECT_FALSE(app.Sees("header.chest"));
    EXPECT_EQ(app.Find("progressBar")->Bounds().Size().x, wholeBar);
}

class Climb : public Object, public IClimberGame {
    DESCRIBED
    int Metres() const override { return 0; }
    int CoinCount() const override { return 0; }
    float TimeRemaining() const override { return 45.9f; }
    float GameTime() const override { return 60; }
};
DESCRIBE(Climb)

TEST_F(MissionViewsTest, ATabShowsHowTheClimbGoes) {
    const Ref<Climb> climb = Make<Climb>();
    app.bus->Publish(ClimberSignals::cmd_Play, false);
    app.bus->Publish(ClimberSignals::cmd_Manager, Ref<IClimberGame>(climb));
    climb->heightReached(12);
    app.Step(30);
    app.SavePicture("climber-tab");
    EXPECT_EQ(Words("header.metres") + " " + Words("header.seconds"), "12m 45");
    app.Tap("header.closeButton");
    app.Step(30);
    EXPECT_FALSE(app.Sees("header.lowerTab"));
    EXPECT_TRUE(app.Sees("mission_workflow")) << "only the game has been left";
}

TEST_F(MissionViewsTest, StepsOfACardMissionAreWonAndLost) {
    const Ref<Node> header = app.Open("discrete_progress_header");
    const auto model = Make<DiscreteProgressHeaderModel>();
    model->header_icon_type = "correct";
    model->max_count = 5;
    const auto lit = [&] {
        std::string steps;
        for (const auto& icon : header->GetAllBelow<HeaderProgressIcon>()) steps += icon->On() ? "1" : "0";
        return steps;
    };
    const auto update = [&](int count) {
        model->current_count = count;
        app.bus->Publish(CardMissionSignals::cmd_card_mission_discrete_progress_update, model);
    };
    model->current_count = 3;
    app.bus->Publish(CardMissionSignals::cmd_card_mission_discrete_progress_init, model);
    ears->Take();
    update(4);
    app.Step(150);
    app.SavePicture("discrete-header");
    EXPECT_EQ(lit() + ears->Take(), "11110");
    update(0);
    EXPECT_EQ(lit() + ears->Take(), "00000lost-progress ");
    app.Step(int(1.9f * 60));  // the last one goes first, and then one after the other
    EXPECT_FALSE(header->GetAllBelow<HeaderProgressIcon>()[3]->node->Find("step_done")->IsSwitchedOn());
    EXPECT_TRUE(header->GetAllBelow<HeaderProgressIcon>()[1]->node->Find("step_done")->IsSwitchedOn());
}

TEST_F(MissionViewsTest, TheBarOfACardMissionGrows) {
    app.Open("continuous_progress_header");
    const auto model = Make<ContinuousProgressHeaderModel>();
    model->progress = 0.5f;
    model->coins = 7;
    app.bus->Publish(CardMissionSignals::cmd_card_mission_continuous_progress_update, model);
    app.Step();
    app.SavePicture("continuous-header");
    const std::string bar = "continuous_progress_header.progressBar";
    EXPECT_NEAR(app.Find(bar + ".bar")->Bounds().Size().x, app.Find(bar)->Bounds().Size().x / 2, 1);
    EXPECT_EQ(Words("continuous_progress_header.label"), "7");
}

TEST_F(MissionViewsTest, WhoWantsToLeaveIsAskedFirst) {
    app.Tap("closeButton");
    app.Until([this] { return app.Sees("exit_quiz_modal"); }, 60);
    app.Step(60);
    app.SavePicture("mission-exit");
    app.Tap("exit_quiz_modal.modal_button");
    app.Step(60);
    EXPECT_TRUE(app.Sees("mission_workflow"));
    app.Tap("closeButton");
    app.Step(60);
    app.Tap("exit_quiz_modal.modal_quiet_button");
    app.Step(60);
    EXPECT_FALSE(app.Sees("mission_workflow"));
}

TEST_F(MissionViewsTest, WhoHasAChestToOpenIsAskedToo) {
    FindChest();
    app.graph.Get<QuizSessionManager>()->session->ended = true;
    app.Tap("closeButton");
    app.Until([this] { return app.Sees("exit_quiz_modal"); }, 60);
    app.Step(60);
    app.Tap("exit_quiz_modal.modal_button");
    app.Step(60);
    app.Tap("ctaButton");
    app.Step(60);
    EXPECT_TRUE(app.Sees("chestReward"));
}

TEST_F(MissionViewsTest, WhoCannotBeAskedMayLeaveNevertheless) {
    app.graph.Get<QuizSessionManager>()->quiz_exit_modal->href = "/v3/unknown";
    app.Tap("closeButton");
    app.Until([this] { return !app.hud->errors.empty(); }, 60);
    EXPECT_FALSE(app.Sees("exit_quiz_modal")) << "nothing would stand in it";
    app.hud->Abort();
    app.Step(60);
    EXPECT_FALSE(app.Sees("mission_workflow"));
}

TEST_F(MissionViewsTest, OnlyRightAnswersLetCoinsFly) {
    const auto coins = [this] { return app.Find("coin_panel.coins")->Get<ParticleSystem>()->particles.size(); };
    ears->Take();
    Answer(true);
    app.Step(30);
    EXPECT_GT(coins(), 0);
    EXPECT_EQ(ears->Take(), "question-correct coin-right-plus ");
    NextQuestion();
    ears->Take();
    Answer(false);
    app.Step(30);
    EXPECT_EQ(coins(), 0);
    EXPECT_EQ(ears->Take(), "question-incorrect ");
}

}  // namespace
}  // namespace Kelmo::App::Mission
