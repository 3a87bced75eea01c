// Whatever goes wrong, a child is neither left waiting nor paid twice.
#include "cardmission/workflow/card_child_test.h"
#include "core/signals/card_mission_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"

#include <gtest/gtest.h>

namespace Kelmo::App::CardMission {

namespace {

using Mishap = Backend::Fault::Kind;

struct CardMishaps : testing::Test {
    CardMishaps() { sem.LogIn(); }

    void GiveUpInTheErrorDialog() {
        sem.Wait(12);
        int dialogs = 0;
        do {  // what else was under way may fail just afterwards
            sem.TapText("Stoppen");
            sem.network->gone = false;
            sem.Wait(3);
        } while (sem.Sees("generic_modal") && ++dialogs < 5);
        ASSERT_FALSE(sem.Sees("generic_modal")) << "the child cannot get rid of it";
    }

    int Sent(std::string_view ending) {
        const auto isSuch = [&](const auto& request) { return request.url.ends_with(ending); };
        return int(std::ranges::count_if(sem.network->sent, isSuch));
    }

    Outside outside;
    CardChild sem{outside};
};

TEST_F(CardMishaps, AMonsterWhoseFilesAreMissingOrBrokenIsTheDefaultOne) {
    const Backend::Fault faults[] = {
        {.path = "/art/skeletons/Guide.png", .count = 9, .kind = Mishap::Answer, .status = 404},
        {.path = "/art/skeletons/Guide.json", .count = 9, .kind = Mishap::Answer, .status = 200, .body = "{1"}};
    for (const Backend::Fault& fault : faults) {
        outside.backend.Misbehave(fault);
        sem.Open("de-tafeldraak");
        EXPECT_EQ(sem.Find("monsterAnimation")->Get<SkeletonGraphic>()->asset->name, "default-monster") << fault.path;
        EXPECT_NE(sem.TakeErrors(), "");
        sem.Go("Header.right", "missions");
        sem.Wait(1);
    }
}

TEST_F(CardMishaps, ACardSurvivesALostNetworkAndLostReplies) {
    sem.Open("de-tafeldraak");
    sem.MeetGuide();
    const int coins = sem.Coins();

    sem.network->gone = true;
    sem.TapCard("money_card");
    sem.Wait(3);
    GiveUpInTheErrorDialog();
    outside.backend.Misbehave({.path = "/v3/card-missions/*/*/end", .kind = Mishap::Lose});
    sem.TapCard("money_card");
    sem.Wait(14);
    EXPECT_EQ(sem.Board(), "play_x_questions x_correct_answers x_correct_in_a_row 5");
    EXPECT_EQ(sem.Coins(), coins + 10);

    sem.TapCard("play_x_questions");
    sem.WaitFor(sem.player);
    sem.AnswerOne(true);
    sem.AnswerOne(true);
    sem.network->gone = true;
    GiveUpInTheErrorDialog();
    EXPECT_TRUE(sem.Sees("card_mission_screen"));

    sem.TapCard("play_x_questions");
    sem.WaitFor(sem.player);
    for (int i = 0; i < 3; ++i) sem.AnswerOne(false);
    sem.Wait(1);
    const int before = sem.Coins();
    outside.backend.Misbehave({.path = "/v3/card-sessions/*/answers", .kind = Mishap::Lose});
    sem.AnswerOne(true);
    sem.Wait(5);
    EXPECT_EQ(sem.AnswerOne(true), false);
    EXPECT_EQ(sem.Coins(), before + 2 + 4);
}

TEST_F(CardMishaps, WhoClosesACardIsAskedAndFindsItOnTheBoardUnlessItsLastAnswerIsGiven) {
    sem.Open("de-tafeldraak");
    sem.MeetGuide();
    const Ref<CardProxy> slot = sem.SlotWith("play_x_questions");
    for (const int answers : {1, 4}) {
        sem.TapCard("play_x_questions");
        sem.WaitFor(sem.player);
        sem.network->delay = 1;
        for (int i = 0; i < answers; ++i) sem.AnswerOne(true);
        sem.Get<Bus>()->Publish(MissionSignals::cmd_navigation_screenstack_close);
        if (answers == 1) {
            sem.WaitFor("exit_quiz_modal");
            sem.Wait(1);
            sem.Look("cards-stop");
            sem.TapText("Verder spelen");
            sem.Wait(1);
            EXPECT_TRUE(sem.Sees(sem.player));
            sem.Type(Key::Back);
            sem.WaitFor("exit_quiz_modal");
            sem.Wait(1);
            sem.TapText("Stoppen");
        } else {
            sem.Wait(0.8f);
            EXPECT_FALSE(sem.Sees("exit_quiz_modal")) << "all has been answered";
        }
        sem.WaitFor("card_mission_screen");
        sem.Wait(5);
        EXPECT_EQ(slot->currentCard->Model()->card_type, answers == 1 ? "play_x_questions" : "x_correct_in_a_row");
    }
}

TEST_F(CardMishaps, BackPausesARunWhichIsLeftOnlyFromThere) {
    sem.Open("de-tafeldraak");
    sem.MeetGuide();
    for (const char* card : {"play_x_questions", "money_card", "nasty_card", "x_correct_answers", "x_correct_in_a_row"})
        sem.PlayCard(card);
    const int ends = Sent("/end");
    sem.TapCard("runner_card");
    sem.WaitFor("runner_run");
    sem.Wait(1);
    const Clock& clock = sem.stage.clock;
    const std::function<void()> pauses[] = {[&] { sem.Type(Key::Back); },
                                            [&] { sem.Tap("coin_only_header.closeButton"); },
                                            [&] { sem.stage.PauseApp(true), sem.stage.PauseApp(false); }};
    for (const std::function<void()>& pause : pauses) {
        pause();
        sem.Wait(1);
        EXPECT_TRUE(sem.Sees("btnResume"));
        EXPECT_EQ(clock.scale, 0);
        sem.Look("cards-runner-pause");
        sem.Tap("btnResume");
        sem.Wait(1);
        EXPECT_EQ(clock.scale, 1);
    }
    EXPECT_EQ(Sent("/end"), ends) << "the run is not over";
    const int coins = sem.Coins();
    const auto collectAndLeave = [&] {
        sem.Get<Bus>()->Publish(SignalsThreeWayQ::cmd_Coin_Collected);
        sem.Type(Key::Back);
        sem.Wait(1);
        sem.Tap("btnNext");
    };
    sem.network->gone = true;
    collectAndLeave();
    GiveUpInTheErrorDialog();
    sem.WaitFor("card_mission_screen");
    sem.Wait(3);
    sem.TapCard("runner_card");
    sem.WaitFor("runner_run");
    sem.Wait(1);
    collectAndLeave();
    sem.WaitFor("card_mission_screen");
    sem.Wait(3);
    EXPECT_EQ(sem.Coins(), coins + 1) << "the run that nobody heard of is over";
    EXPECT_EQ(clock.scale, 1);
}

TEST_F(CardMishaps, WaitingLosesToTheBossOnceWhoCanThenBeSkippedOnce) {
    sem.Open("de-tafeldraak");
    sem.MeetGuide();
    sem.PlayUntilBoss();
    sem.TapCard("boss_card");
    sem.Go("PlayBossButton", sem.player);
    sem.Wait(2);
    const Ref<BossBattleProgressModel> lead = sem.Get<BossBattleProgressModel>();
    lead->progress_percentage = 2;
    const int ends = Sent("/end");
    sem.Wait(6);
    EXPECT_EQ(lead->progress_percentage, 1);
    sem.Get<Bus>()->Publish(ScreenStackSignals::cmd_LoadScreen, Make<GenericModalModel>()->AsRoute("test"));
    sem.Wait(20);
    EXPECT_EQ(lead->progress_percentage, 1) << "the child has no question to think about";
    sem.Get<Bus>()->Publish(ScreenStackSignals::cmd_Back);
    sem.Wait(13);
    EXPECT_EQ(Sent("/end"), ends + 1);

    const int coins = sem.Coins();
    sem.Go("skip_boss_button", "generic_modal");
    sem.Look("cards-skip");
    for (int taps = 0; taps < 2; ++taps)
        sem.Get<Bus>()->Publish(CardMissionSignals::cmd_card_mission_boss_card_modal_skip,
                                sem.Get<QuizCardSessionModel>()->currentCardModel);
    sem.WaitFor("card_mission_screen");
    EXPECT_EQ(Sent("/skip"), 1);
    EXPECT_EQ(sem.Coins(), coins + 20);
    EXPECT_FALSE(sem.Sees("boss_card"));
}

}  // namespace

}  // namespace Kelmo::App::CardMission
