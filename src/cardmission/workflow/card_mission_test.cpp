#include "cardmission/cards/chance_card.h"
#include "cardmission/workflow/card_child_test.h"
#include "core/audio/audio_signals.h"
#include "home/notifications/play_time.h"
#include "testing/ear.h"

#include <gtest/gtest.h>

namespace Kelmo::App::CardMission {

struct WayToCards {
    ChildOptions child;
    std::vector<std::string> taps;  // from its home
};

TEST(CardMissions, AreFoundFromTheHomeInEachLanguage) {
    const WayToCards ways[] = {
        {{"nl", "noor", "kikker"}, {"Dieren", "Het stippenbos"}},
        {{"de", "hugo", "rakete", true}, {"Rechnen", "Für Geübte", "Mehr rechnen", "Der Einmaleins-Drache"}},
        {{"pl", "zosia", "zabka"}, {"Zwierzęta", "Las w kropki"}}};
    for (const WayToCards& way : ways) {
        Outside outside;
        CardChild child(outside, way.child);
        child.LogIn();
        for (const std::string& name : way.taps) {
            child.TapWhenThere(name);
            child.Wait(2);
            child.Look("cards-list");
        }
        child.Look("cards-guide");
        child.MeetGuide();
        child.Look("cards-board");
    }
}

// Banners take turns by the week.
static Ref<CardMissionModel> WaitForBannerTo(const std::string& href, CardChild& child, Outside& outside) {
    const Ref<IDataManager> data = child.Get<IDataManager>();
    for (int weeks = 0; weeks < 10 && !data->CacheOnly_GET<CardMissionModel>(href); ++weeks) {
        outside.backend.Step(std::chrono::weeks(1));
        const auto banners = Make<GETRequest>("/v3/banners");
        banners->no_cache = true;
        data->GET(banners, nullptr);
        child.Wait(1);
    }
    return data->CacheOnly_GET<CardMissionModel>(href);
}

// A banner hands over its mission without the cards, and as it was when the home came.
TEST(CardMissions, AreOpenedByABannerAlsoAfterPlayOnAnotherDevice) {
    Outside outside;
    CardChild sem(outside);
    sem.LogIn();
    sem.Wait(1);
    const Ref<CardMissionModel> mission = WaitForBannerTo("/v3/card-missions/de-tafeldraak", sem, outside);
    ASSERT_TRUE(mission);
    const auto tapBanner = [&] {
        sem.Get<Bus>()->Publish(ContentSignals::cmd_content_root_card_mission_tapped_mission_model, mission);
        sem.Wait(3);
    };
    const std::vector<Ref<CardModelLite>> atFirst = mission->card_urls;
    tapBanner();
    sem.MeetGuide();
    for (const bool isOutOfDate : {true, false}) {
        sem.Go("Header.right", "missions");
        sem.Wait(1);
        if (isOutOfDate) mission->card_urls = atFirst;
        tapBanner();
        EXPECT_EQ(sem.Board(), "play_x_questions x_correct_answers money_card 0");
    }
    sem.PlayCard("money_card");
    EXPECT_EQ(sem.Board(), "play_x_questions x_correct_answers x_correct_in_a_row 5");
}

TEST(CardMissions, ShowThatTheCrownIsFull) {
    Outside outside;
    CardChild sem(outside);
    sem.LogIn();
    sem.Open("de-tafeldraak");
    sem.MeetGuide();
    Database((outside.backend.Settings().data / "backend.db").string()).Run("UPDATE card_board SET score = 95");
    sem.TapCard("money_card");
    sem.Until([&] { return sem.Find("CrownPopup.Label")->Get<Text>()->text == "100/100"; }, 30 * sem.frameRate);
    sem.Wait(1);
    sem.Look("cards-crown");
}

TEST(CardMissions, SpeakAndComeIntoSightOnABoardThatIsTheFirstThingOpened) {
    Outside outside;
    const ChildOptions options{"nl", "noor", "kikker"};
    {
        CardChild noor(outside, options);
        noor.LogIn();
        noor.Open("het-stippenbos");
        noor.MeetGuide();
    }
    for (const auto& file : std::filesystem::directory_iterator(outside.folder.path)) remove_all(file);
    CardChild noor(outside, options);
    noor.LogIn();
    noor.Open("het-stippenbos");
    noor.Find("card_mission_screen")->Get<CardMissionScreen>()->ScrollTo(0);
    noor.Step(5);
    const auto speech = Make<Ear>(*noor.Get<Bus>(), AudioSignals::cmd_Clip_Play);
    noor.Tap(*noor.Slots().front()->node->GetBelow<AudioButtonBevel>()->node);
    noor.Step(2);
    EXPECT_EQ(speech->heard.size(), 1u);

    const Ref<CardProxy> next = noor.Slots()[1];
    EXPECT_GT(next->node->Bounds().max.x, noor.Find("card_mission_screen")->Bounds().max.x);
    next->currentCard.As<ChanceCard>()->CardClicked();
    noor.Wait(1.5f);
    EXPECT_LT(next->node->Bounds().max.x, noor.Find("card_mission_screen")->Bounds().max.x);
}

TEST(CardMissions, FitATabletOnItsSideAndSpeakToTheYoungest) {
    Outside outside;
    CardChild noor(outside, {"nl", "noor", "kikker", true});
    noor.LogIn();
    noor.stage.screen.pixels = {1920, 1200};
    noor.Open("het-stippenbos");
    noor.Look("cards-guide");
    EXPECT_FALSE(noor.Sees("PopupLabel"));
    noor.MeetGuide();
    noor.Look("cards-board");
    noor.PlayUntilBoss();
    noor.Look("cards-boss-card");
    noor.TapCard("boss_card");
    noor.Go("PlayBossButton", noor.player);
    noor.Wait(2);
    noor.Look("cards-boss-battle");
    EXPECT_NEAR(noor.Find("belowHeader")->Bounds().min.y, noor.stage.Root().Bounds().min.y, 1)
        << "only the tall header takes room from the question";
    noor.AnswerAll(false);
    noor.Look("cards-boss-lost");
    EXPECT_TRUE(noor.Sees("skip_boss_key.bossIcon"));
    const auto speech = Make<Ear>(*noor.Get<Bus>(), AudioSignals::cmd_Clip_Play);
    noor.Go("skip_boss_key", "generic_modal");
    noor.Wait(2);
    noor.Look("cards-skip-spoken");
    EXPECT_EQ(speech->heard.size(), 1u) << "the question";
    noor.Type(Key::Back);
    noor.Wait(1);
    noor.Go("PlayBossButton", noor.player);
    noor.AnswerAll(true);
    noor.Wait(1);
    noor.Look("cards-victory");
    EXPECT_TRUE(noor.Get<PlayTime>()->IsOn()) << "a toast would cover the title";
    noor.Go("skipButton", "continueButton");
    noor.Go("backButton", "card_mission_screen");
    EXPECT_FALSE(noor.Get<PlayTime>()->IsOn());
}

TEST(CardMissions, AChildPlaysEveryCardLosesToTheBossWinsAndFindsItsBoardAgain) {
    Outside outside;
    std::string board;
    {
        CardChild sem(outside);
        sem.LogIn();
        sem.Open("de-tafeldraak");
        sem.Look("cards-guide");
        sem.MeetGuide();
        EXPECT_EQ(sem.Board(), "play_x_questions x_correct_answers money_card 0");
        sem.Look("cards-board");

        int coins = sem.Coins();
        Ref<CardProxy> slot = sem.SlotWith("play_x_questions");
        sem.TapCard("play_x_questions");
        EXPECT_EQ(sem.AnswerAll(false), 4);
        sem.Wait(0.8f);
        sem.SavePicture("cards-pay-out");
        sem.Until([&] { return slot->currentCard->Model()->card_type == "x_correct_in_a_row"; }, 1200);
        sem.Step(5);
        EXPECT_GT(slot->currentCard->CardRect().position.y, 0) << "cards come from above";
        sem.Wait(1);
        EXPECT_EQ(sem.Coins(), coins + 4);

        slot = sem.SlotWith("money_card");
        sem.TapCard("money_card");
        sem.Wait(1.6f);
        sem.SavePicture("cards-reel");
        EXPECT_FALSE(sem.CanTap(sem.SlotWith("x_correct_answers")->currentCard->CardRect()));
        sem.WaitForNextCard(slot);
        EXPECT_EQ(sem.Coins(), coins + 14);

        sem.TapCard("nasty_card");
        sem.Wait(4.8f);
        sem.SavePicture("cards-nasty");
        sem.WaitForNextCard(slot);
        sem.Tap("BossBar");
        sem.Tap("Points");
        sem.Look("cards-popups");
        EXPECT_EQ(sem.Find("BossBar.Label")->Get<Text>()->text, "14/40");

        slot = sem.SlotWith("x_correct_in_a_row");
        sem.TapCard("x_correct_in_a_row");
        sem.WaitFor(sem.player);
        for (const bool isRight : {true, true, false}) sem.AnswerOne(isRight);
        sem.Look("cards-streak");
        EXPECT_EQ(sem.AnswerAll(true), 3);
        sem.WaitForNextCard(slot);

        coins = sem.Coins();
        slot = sem.SlotWith("one_shot");
        sem.TapCard("one_shot");
        sem.WaitFor(sem.player);
        for (int i = 0; i < 3; ++i) sem.AnswerOne(true);
        sem.Wait(1);
        sem.Look("cards-one-shot");
        EXPECT_EQ(sem.AnswerAll(false), 1);
        sem.WaitForNextCard(slot);
        EXPECT_EQ(sem.Coins(), coins + 9);

        slot = sem.SlotWith("timed");
        sem.TapCard("timed");
        sem.WaitFor(sem.player);
        for (const bool isRight : {true, true, false, true, true}) sem.AnswerOne(isRight);
        const float timeLeft = sem.Find("timerBar")->Bounds().Size().x;
        sem.Wait(20);
        EXPECT_LT(sem.Find("timerBar")->Bounds().Size().x, timeLeft);
        sem.Look("cards-timed");
        EXPECT_EQ(sem.Find("timed_header.amount")->Get<Text>()->text, "10");
        sem.Wait(20);
        sem.WaitFor("generic_modal");
        sem.Wait(1);
        sem.Look("cards-time-up");
        sem.WaitFor("card_mission_screen");
        const Ref<Node> head = sem.Find("monsterIcon");
        const auto isAtSlot = [&] { return (head->StagePosition() - slot->node->StagePosition()).Length() < 100; };
        sem.Until(isAtSlot, 12 * sem.frameRate);  // the boss flies to where its card comes
        sem.Wait(5);
        EXPECT_EQ(sem.Coins(), coins + 19);
        EXPECT_EQ(sem.Board(), "boss_card x_correct_answers runner_card 30");
        EXPECT_EQ(sem.Find("boss_card")->Get<CanvasGroup>()->alpha, 1);
        sem.Look("cards-boss-card");

        sem.PlayCard("x_correct_answers");
        EXPECT_EQ(sem.Find("boss_card.amount")->Get<Text>()->text, "46");
        sem.TapCard("boss_card");
        sem.WaitFor("boss_card_screen");
        sem.Wait(2);
        sem.Look("cards-boss-start");
        EXPECT_EQ(sem.Find("CoinsCounterDifficult.amount")->Get<Text>()->text, "66");
        EXPECT_EQ(sem.Find("stage.boss")->Get<SkeletonGraphic>()->asset->name, "Monster003");
        sem.Tap("PlayBossButton");
        EXPECT_EQ(sem.AnswerAll(false), 5);
        sem.Look("cards-boss-lost");
        EXPECT_TRUE(sem.Sees("skip_boss_button"));

        coins = sem.Coins();
        sem.Tap("difficult");
        sem.Wait(0.5f);
        sem.Tap("PlayBossButton");
        sem.WaitFor(sem.player);
        sem.Wait(2);
        sem.AnswerOne(true);
        sem.Look("cards-boss-battle");
        EXPECT_EQ(sem.AnswerAll(true), 4);
        sem.Look("cards-victory");
        sem.Wait(3);
        sem.Look("cards-victory-coins");
        sem.TapWhenThere("continueButton");
        sem.SavePicture("cards-victory-end");
        sem.WaitFor("card_mission_screen");
        EXPECT_EQ(sem.Coins(), coins + 66);
        sem.Wait(2);
        EXPECT_EQ(sem.Board(), "nasty_card x_correct_answers runner_card 55");
        sem.TapCard("nasty_card");
        sem.Wait(6.1f);
        sem.SavePicture("cards-snot");
        sem.Wait(6);

        coins = sem.Coins();
        slot = sem.SlotWith("runner_card");
        sem.TapCard("runner_card");
        sem.WaitFor("runner_card_screen");
        sem.Wait(1);
        sem.Look("cards-runner");
        for (int i = 0; i < 3; ++i) sem.Get<Bus>()->Publish(SignalsThreeWayQ::cmd_Coin_Collected);
        sem.RunWithoutSteering();
        sem.Look("cards-runner-end");
        const int collected = std::stoi(sem.Find("coin_only_header.amount")->Get<Text>()->text);
        sem.Tap("continue");
        sem.WaitForNextCard(slot);
        EXPECT_EQ(sem.Coins(), coins + collected);
        board = sem.Board();
    }
    outside.backend.Stop();
    outside.backend.Start();
    CardChild sem(outside);
    sem.LogIn();
    sem.Open("de-tafeldraak");
    EXPECT_EQ(sem.Board(), board);
}

}  // namespace Kelmo::App::CardMission
