/*
 * Plays whole missions against a backend that the test controls, and checks what the child is
 * shown, in which order and after how many seconds. Screens listens on the bus and writes an entry
 * for each signal into `shown`; Answer empties that text, so an expectation covers what followed
 * the last answer. The tests of PlayerTest answer through the question's context and publish most
 * taps themselves, while Wait moves the game's clock. OddMissionTest does without these helpers
 * and taps real buttons, in a session that is partly malformed.
 */
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/instructions/instructions_manager.h"
#include "mission/minigames/runner_manager.h"
#include "mission/question/mission_screen.h"
#include "mission/session/mission_endscreen_model.h"
#include "testing/mission_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

using Fault = Backend::Fault::Kind;

// What the mission shows, and when.
class Screens : public Object {
    DESCRIBED
public:
    explicit Screens(const Clock& clock) : clock(clock) {}

    void Question() { Show("question "); }
    void Fact() { Show("fact "); }
    void FactIsRead() { Show("next? "); }
    void End(const IMissionScreenModel& screen) {
        Show("end ");
        end = screen.model.As<Ref<MissionEndscreenModel>>();
    }
    // Writes the link itself, so that a test sees whose instructions were asked for.
    void Instructions(const Ref<GETRequest>& request) { Show((request->href + " ").c_str()); }
    void Left() { Show("left "); }

    // Each entry ends in a space, on which the comparisons and the search for "next? " rely.
    std::string shown;
    double at = 0;
    Ref<MissionEndscreenModel> end;

private:
    void Show(const char* what) {
        shown += what;
        // Overwritten by each signal, so it holds the time of the last one only.
        at = clock.game;
    }
    const Clock& clock;
};
DESCRIBE(Screens,
    on<&T::Question>(MissionSignals::SHOW_QUESTION),
    on<&T::Fact>(MissionSignals::cmd_mission_playlist_didyouknow_show),
    on<&T::FactIsRead>(MissionSignals::cmd_did_you_know_enable_next_button),
    on<&T::End>(MissionSignals::cmd_mission_playlist_endscreen_show),
    on<&T::Instructions>(InstructionsSignals::cmd_Icon_Click),
    on<&T::Left>("cmd://resume-notifications"))

// Stands where the panels of a mission will be; the tests themselves do what they would do.
class Blank : public Component, public IMissionScreen {
    DESCRIBED
    void ApplyModel(const Payload&, const Ref<MissionContext>&) override {}
};
DESCRIBE(Blank)

struct PlayerTest : testing::Test {
    PlayerTest() {
        app.templates.Add("blank", "blank:\n    Blank");
        // All four screens are the same blank, so nothing on them answers or moves on unless a
        // test does it.
        app.templates.Add("question_screens", R"(
question_screens:
    QuestionScreensWorkflow contentContainer=question_screens missionContextChannel=mission_context_channel
    RouteSwitcher
    defaultQuestionScreen:
        ScreenBuilder phoneTemplate=blank
    didYouKnowScreen:
        ScreenBuilder phoneTemplate=blank
    flyingCoinsScreen:
        ScreenBuilder phoneTemplate=blank
    endScreen:
        ScreenBuilder phoneTemplate=blank
)");
        // Done before any mission opens, so that the first signals are written down too.
        app.bus->Register(*screens);
    }

    void Open(const std::string& level) {
        app.Play(level);
        app.Until([this] { return bool(app.Question()); }, 60);
    }
    // Needs a question on screen, since its context takes the answer. Text and time are set before
    // the answer is given, because signals may follow within that same call.
    void Answer(bool isCorrect) {
        screens->shown.clear();
        answeredAt = app.stage.clock.game;
        app.Question()->context->AnswerAndNext(isCorrect);
    }
    // Sixty steps make a second, and what is less than a step is dropped: 2.4 seconds are 144
    // steps.
    void Wait(float seconds) { app.Step(int(seconds * 60)); }
    // Asks over the network, so it needs one that works, and game time passes until the reply is
    // there.
    int Coins() {  // as the server counts them
        Json player;
        app.graph.Get<IApiService>()->GET("/v3/player", [&](const Json& reply) { player = reply; }, nullptr);
        app.Until([&] { return !player.is_null(); }, 10);
        return player["total_coins"];
    }

    // A child who knows everything, and reads at once.
    void PlayToTheEnd() {
        // Ends only with the end screen. A mission that closes without one would keep this loop
        // running for ever.
        while (!screens->end) {
            if (app.Question()) Answer(true);
            // Looks at the end of the text only: once something else has been shown after the
            // fact, the tap is not repeated.
            if (screens->shown.ends_with("next? ")) app.bus->Publish(MissionSignals::cmd_did_you_know_next);
            app.Step();
        }
    }

    MissionApp app;
    // Stands after `app` because it keeps a reference to its clock: members are built in this
    // order and destroyed in the reverse one.
    const Ref<Screens> screens = Make<Screens>(app.stage.clock);
    double answeredAt = 0;
};

TEST_F(PlayerTest, GoesOnByItselfOrWhenTheFactHasBeenRead) {
    Open("sums/tafels/1");
    Answer(true);
    Wait(2);
    EXPECT_EQ(screens->shown, "question ");
    EXPECT_NEAR(screens->at - answeredAt, 1.5, 0.1);
    Answer(true);
    Wait(2);
    Answer(true);
    Wait(5);
    // Five seconds are far more than the 1.5 measured above, so the missing "question " shows that
    // a fact waits for the child's tap.
    EXPECT_EQ(screens->shown, "fact next? ");
    app.bus->Publish(MissionSignals::cmd_did_you_know_next);
    // The text is not emptied between the two taps, so a question skipped by the second one would
    // show up as another "question ".
    app.bus->Publish(MissionSignals::cmd_did_you_know_next);
    EXPECT_EQ(screens->shown, "fact next? question ") << "a second tap skips nothing";
}

TEST_F(PlayerTest, NoFactCoversWhatWasRightBeforeTheChildHasSeenIt) {
    Open("sums/tafels/1");
    for (int i = 0; i < 2; ++i) {
        Answer(true);
        Wait(2);
    }
    // The solution takes 1 second to appear. With the pause of 1.5 seconds after an answer, the
    // fact is due at about 2.5, between the checks at 2.4 and 2.7.
    app.Question()->context->ShowsSolutionIn(1);
    Answer(false);
    Wait(2.4f);
    EXPECT_EQ(screens->shown, "");
    Wait(0.3f);
    EXPECT_EQ(screens->shown, "fact next? ");
}

TEST_F(PlayerTest, WhoWasRightAfterMistakesIsToldTheReasonToo) {
    Open("sums/tafels/1");
    // In the first test this same question went on without its fact. Only this mark differs here,
    // and it makes PlayItem::NeedsNoReason false although the answer is right.
    app.Question()->context->answerAction->had_mistakes = true;
    Answer(true);
    Wait(3);
    EXPECT_EQ(screens->shown, "fact next? ");
}

// Its sign has been in the header since the question came.
TEST_F(PlayerTest, ARunIsOfferedAfterARightAnswerWhetherOrNotThereIsAFact) {
    const Ref<RunnerManager> runner = app.graph.Get<RunnerManager>();
    Open("english/memory/1");  // without a fact
    // The wrong answer goes first because it leads to another question. The right one ends at a
    // fact that waits for a tap, where there is nothing to answer.
    for (const auto& [isRight, shown] : {std::pair{false, "question "}, {true, "fact next? "}}) {
        runner->CanPlayRunner = true;
        Answer(isRight);
        Wait(4);
        EXPECT_EQ(screens->shown, shown);
    }
}

TEST_F(PlayerTest, EndsWithAllThatTheEndScreenTells) {
    Open("sums/tafels/1");
    PlayToTheEnd();
    EXPECT_EQ(screens->end->current_mission->MissionPath(), "sums/tafels/1");
    EXPECT_EQ(screens->end->suggested_mission->model->MissionPath(), "sums/tafels/2");
    // Ten right answers at 2 coins each make the 20.
    EXPECT_EQ(screens->end->progress->ToString(),
              "[MissionProgressState: formatted_coins=20, formatted_points=20, formatted_xp_level=1]");
    app.bus->Publish(MissionSignals::cmd_mission_playlist_suggested_mission_tapped,
                     screens->end->suggested_mission->model);
    app.Until([this] { return bool(app.Question()); }, 60);
    // The id of a question begins with the path of its mission, which proves that the next level
    // is being played and not the old one again.
    EXPECT_TRUE(app.Question()->missionQuestionModel->question_id.starts_with("sums/tafels/2/"));
}

TEST_F(PlayerTest, InstructionsAreOfferedAsLongAsThereIsSomethingToAnswer) {
    Open("sums/tafels/1");
    EXPECT_FALSE(app.Sees("instructionsButton")) << "none have come with it";
    app.graph.Get<InstructionsManager>()->SetModel(Make<InstructionsModel>());
    Wait(1);
    Answer(true);
    // The answer has been given and the next question is not there yet, so this tap must do
    // nothing. The link is expected once, after "question ", and comes from the second tap.
    app.Tap("instructionsButton");
    Wait(2);
    app.Tap("instructionsButton");
    Wait(1);
    EXPECT_EQ(screens->shown, "question /v3/missions/sums/tafels/1/instructions ");
    // Stands for a game that covers the question. The button has to stay away until the question
    // after it.
    app.bus->Publish(GameSignals::cmd_lane_chooser_question_proxy_show);
    EXPECT_FALSE(app.Sees("instructionsButton"));
    Answer(true);
    Wait(2);
    EXPECT_TRUE(app.CanTap("instructionsButton")) << "the game is over";
    PlayToTheEnd();
    EXPECT_FALSE(app.Sees("instructionsButton"));
}

TEST_F(PlayerTest, ASpinnerTurnsOnlyWhenTheNextQuestionTakesLong) {
    Open("sums/tafels/1");
    // With no files at hand and none arriving by themselves, the next question waits for its files
    // alone; the server's reply comes as usual.
    app.questionFiles->files.clear();
    app.questionFiles->isFast = false;
    Answer(true);
    Wait(2.9f);
    EXPECT_FALSE(app.hud->isSpinning);
    // Now 3.1 seconds have passed since the answer, just beyond SPINNER_INTERVAL_SECONDS; the
    // check before was at 2.9.
    Wait(0.2f);
    EXPECT_TRUE(app.hud->isSpinning);
    Wait(2);
    // Files that cannot be had end the waiting just as files that arrive do, so the spinner goes
    // at once.
    app.questionFiles->Fail();
    EXPECT_FALSE(app.hud->isSpinning);
    Wait(1.6f);
    EXPECT_EQ(screens->shown, "question ") << "better without its sound than not at all";
}

TEST_F(PlayerTest, AnAnswerCountsWhileItsScreenStillShowsWhatWasRight) {
    Open("sums/tafels/1");
    // Kept in a variable because the same question is answered twice: first without going on, then
    // with it.
    const Ref<MissionContext> context = app.Question()->context;
    screens->shown.clear();
    context->Answer(true);
    Wait(4);
    EXPECT_EQ(Coins(), 2);
    EXPECT_EQ(screens->shown, "") << "and the mission waits";
    // Four seconds are longer than the spinner's interval, but nobody has asked to go on, so there
    // is nothing to wait for.
    EXPECT_FALSE(app.hud->isSpinning);
    context->AnswerAndNext(false);
    Wait(2);
    EXPECT_EQ(screens->shown, "question ");
    EXPECT_EQ(app.graph.Get<QuizSessionManager>()->session->correct_count, 1) << "the first word counts";
}

TEST_F(PlayerTest, WithoutANetworkTheChildPlaysOnAndNothingIsLost) {
    Open("sums/tafels/1");
    Answer(true);
    Wait(2);
    // Only the first answer is given with a network; the other nine have to be kept until it
    // returns.
    app.network->gone = true;
    PlayToTheEnd();
    EXPECT_EQ(screens->end->progress->session->correct_count, 10);
    EXPECT_TRUE(app.hud->errors.empty());
    app.network->gone = false;
    // Gives the kept answers a minute to go out before the server is asked. Its 20 points are
    // those of all ten answers, so a lost one would leave fewer.
    Wait(60);
    Json player;
    app.graph.Get<IApiService>()->GET("/v3/player", [&](const Json& reply) { player = reply; }, nullptr);
    app.Step(5);
    EXPECT_EQ(player["total_xp"], 20);
}

// With the caches that the app has, and not the tests' own. Here each answer is a picture.
struct PlayerWithPicturesTest : PlayerTest {
    PlayerWithPicturesTest() {
        app.Open("audio_manager");
        app.Open("downloader_module");
        // Speech is answered with 404 throughout, so the tests also show that a missing sound
        // keeps no question back.
        app.backend.Misbehave({.path = "/speech/*/*", .count = 1000, .kind = Fault::Answer, .status = 404});
    }

    bool HasAllPictures() {
        const Ref<IImageDownloader> images = app.graph.Get<IImageDownloader>("Questions");
        const std::vector<std::string>& urls = app.Question()->missionQuestionModel->files.images;
        const auto isThere = [&](const std::string& url) { return bool(images->GetImage(url)); };
        // A question without pictures would pass all_of unnoticed, since that is true for an empty
        // list. Hence at least two are demanded.
        return urls.size() > 1 && std::ranges::all_of(urls, isThere);
    }
};

TEST_F(PlayerWithPicturesTest, WithoutANetworkThePicturesAreThereNevertheless) {
    Open("english/hello/1");
    // The second with a network is when the pictures of the questions to come are fetched.
    Wait(1);
    app.network->gone = true;
    while (!screens->end) {
        if (app.Question()) {
            EXPECT_TRUE(HasAllPictures());
            Answer(true);
        }
        if (screens->shown.ends_with("next? ")) app.bus->Publish(MissionSignals::cmd_did_you_know_next);
        app.Step();
    }
    EXPECT_TRUE(app.hud->errors.empty());
}

TEST_F(PlayerWithPicturesTest, PairsAndRowsHaveTheirs) {
    for (const char* level : {"english/memory/1", "shapes/maak-het-af/1"}) {
        Open(level);
        Wait(1);
        EXPECT_TRUE(HasAllPictures()) << level;
        // Leaves the mission before the loop opens the next one, and the wait lets the screen
        // close.
        app.bus->Publish(MissionSignals::cmd_mission_aborted);
        Wait(1);
    }
}

TEST_F(PlayerWithPicturesTest, AQuestionWaitsForPicturesThatCouldNotBeFetchedInTime) {
    Open("english/hello/1");
    app.network->gone = true;
    Wait(5);
    // PrefetchQuestions asks with Offline::GiveUp and PrepareCurrent with Offline::AskUser, so an
    // error is due only when a question itself lacks its files.
    EXPECT_TRUE(app.hud->errors.empty()) << "the child still looks at the first one";
    // Plays on through the questions whose pictures came in time, until one is reached that has to
    // wait.
    while (app.hud->errors.empty()) {
        if (app.Question()) Answer(true);
        app.Step();
    }
    EXPECT_FALSE(app.Question());
    app.network->gone = false;
    app.hud->Retry();
    app.Until([this] { return bool(app.Question()); }, 200);
    EXPECT_TRUE(HasAllPictures());
}

TEST_F(PlayerTest, TheChestWaitsUntilTheLastAnswerHasArrived) {
    Open("sums/breuken/3");  // with a fact after the last answer
    app.network->delay = 1;
    // Watches the session and not the end screen, because the fact after the last answer still has
    // to come when the loop stops.
    while (!app.graph.Get<QuizSessionManager>()->session->ended) {
        if (app.Question()) Answer(true);
        if (screens->shown.ends_with("next? ")) app.bus->Publish(MissionSignals::cmd_did_you_know_next);
        app.Step();
    }
    Wait(0.9f);
    // The reply takes a second, so nothing may be shown after 0.9; at 1.9 it has arrived and the
    // fact is there.
    EXPECT_EQ(screens->shown, "");
    Wait(1);
    EXPECT_EQ(screens->shown, "fact next? ");
}

TEST_F(PlayerTest, SomeMissionsHaveNothingButQuestions) {
    Open("sums/tafels/3");
    app.network->gone = true;  // the server would say otherwise
    app.graph.Get<QuizSessionManager>()->currentMission->hide_ui = true;
    // Counts to ten because no end screen will come, which is what PlayToTheEnd waits for.
    for (int i = 0; i < 10; ++i) {
        app.Until([this] { return bool(app.Question()); }, 300);
        Answer(true);
    }
    Wait(5);
    // The last Answer emptied the text, so the mission closed with neither a fact nor an end
    // screen.
    EXPECT_EQ(screens->shown, "left ");
}

TEST_F(PlayerTest, WaitsWhileAnotherScreenLiesAboveIt) {
    Open("sums/tafels/1");
    Answer(true);
    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);
    Wait(5);
    EXPECT_EQ(screens->shown, "");
    mission->SetActive(true);
    // Six steps are enough, so the pause after the answer does not begin anew when the mission is
    // shown again.
    Wait(0.1f);
    EXPECT_EQ(screens->shown, "question ");
}

TEST_F(PlayerTest, AMissionThatCannotBePlayedSaysSoAndCloses) {
    app.backend.Misbehave(
        {.path = "/v3/missions/*/*/*/start", .kind = Fault::Answer, .status = 200, .body = R"({"ok": 1})"});
    // The start succeeds with status 200, but its body holds no mission. That has to be reported
    // like a failure.
    app.Play("sums/tafels/1");
    app.Until([this] { return !app.hud->errors.empty(); }, 60);
    app.hud->Abort();
    Wait(1);
    EXPECT_EQ(screens->shown, "left ");
    // The same mission can be opened afterwards, so the failed attempt leaves nothing behind that
    // blocks it.
    Open("sums/tafels/1");
}

TEST_F(PlayerTest, TheChildMayLeaveBeforeTheMissionHasBegun) {
    app.Quiz("sums/tafels/1");
    app.network->delay = 1;
    app.Play("sums/tafels/1");
    Wait(0.5f);
    EXPECT_TRUE(app.hud->isSpinning);
    // Half a second after the start, while the reply needs a whole one. The wait that follows
    // outlasts it, so a late reply must not open the mission.
    app.Type(Key::Back);
    Wait(2);
    EXPECT_FALSE(app.hud->isSpinning);
    EXPECT_EQ(screens->shown, "left ");
}

TEST_F(PlayerTest, WhatArrivesAfterTheChildHasLeftMattersToNobody) {
    Open("sums/tafels/1");
    app.network->delay = 1;
    Answer(true);
    app.bus->Publish(MissionSignals::cmd_mission_aborted);
    // Leaving twice must count once: "left " is expected a single time.
    app.bus->Publish(MissionSignals::cmd_mission_aborted);
    Wait(5);
    EXPECT_EQ(screens->shown, "left ");
}

// A server that is newer than the app, or broken.
struct OddMissionTest : testing::Test {
    // `links` is pasted in behind the list of questions, so it has to be empty or begin with a
    // comma. The list holds an unknown type whose answers are a number, a select question without
    // answers, and null.
    void Open(const std::string& links) {
        const std::string session = R"({"type": "MissionSession", "game_session_id": "s", "coins_calculator": null,
            "progress_calculator": {"correct_score": 1, "total_score": 2},
            "answer_question": {"href": "/v3/sessions/s/answers"},
            "questions": [{"id": 1, "question_type": "hopscotch", "answers": 7},
                          {"id": 2, "question_type": "select", "display_type": "standard"}, null]
            )" + links + "}";
        app.backend.Misbehave({.path = "/v3/missions/*/*/*/start", .kind = Fault::Answer, .status = 200,
                               .body = R"({"_pre_fetched_data_": [{"href": "/s", "data": )" + session + "}]}"});
        app.Play("sums/tafels/1");
        app.Until([this] { return bool(app.Question()); }, 60);
    }
    void Answer() {
        app.Until([this] { return bool(app.Question()); }, 10 * 60);
        // Gives the screen a few steps before looking which of the two buttons it has.
        app.Step(5);
        app.Tap(app.Sees("broken_question_screen") ? "broken_question_screen.next" : "correctAnswerButton");
        app.Until([this] { return !app.Question(); }, 60);
    }

    MissionApp app;
};

TEST_F(OddMissionTest, QuestionsThatNobodyKnowsCanBeAnsweredToTheEnd) {
    // Null and a bare number stand among the bonusses, and three of the links lead back to the
    // session itself, which is no reward or end screen.
    Open(R"(, "suggested_mission": {"href": "/next", "type": "NextLevelQuiz"}, "bonusses": [null, {"coins": 3}, 5],
            "weekly_gem_calculator": {"index": 9}, "chest_reward": {"href": "/s"}, "quiz_exit_modal": {},
            "guided_demo_endscreen": {"href": "/s"}, "dictavo_endscreen": {"href": "/s"})");
    Answer();
    Answer();
    // Two answers end the session, although its list has a third entry, which is null.
    EXPECT_TRUE(app.graph.Get<QuizSessionManager>()->session->ended);
    app.Until([this] { return app.CanTap("ctaButton"); }, 300);
    app.Tap("ctaButton");  // collects a reward that is missing
    app.Until([this] { return app.Sees("next_section"); }, 20 * 60);
}

TEST_F(OddMissionTest, AServerThatForgetsTheMissionEndsIt) {
    Open("");
    app.backend.Misbehave({.path = "/v3/sessions/*/answers", .kind = Fault::Answer, .status = 200, .body = "{}"});
    Answer();
    app.Step(60);
    // Find throws when there is no such node, which here proves that the mission has closed.
    EXPECT_THROW(app.Find("mission_workflow"), std::runtime_error);
}

}  // namespace
}  // namespace Kelmo::App::Mission
