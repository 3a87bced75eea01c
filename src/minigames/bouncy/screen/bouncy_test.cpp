#include "minigames/bouncy/screen/external_communication.h"
#include "core/signals/user_signals.h"
#include "minigames/trainer/best_score.h"
#include "minigames/trainer/test_gamer.h"

#include <gtest/gtest.h>

namespace Kelmo::BouncySums {

namespace {

struct Diver : Gamer {
    explicit Diver(Outside& outside, const ChildOptions& options = {"nl", "sem", "raket"}) : Gamer(outside, options) {
        Open("bouncy_sums_widget", "bouncy_sums_screen");
    }

    void Choose(int table) {
        Tap(FormatText("table_{0}", table));
        Pass(0.3f);
    }
    void WaitForBeat(int beat) {
        Until([&] { return channel->IsGamePlaying && channel->CurrentBeat == beat; }, 900);
    }
    // All its digits within one frame, as quick fingers do on a slow device.
    void TypeAnswer() {
        Until([this] { return channel->IsAnswering(); }, 900);
        const Ref<BouncySumsQuestion> sum = channel->CurrentQuestion();
        Type(sum->answer);
        EXPECT_TRUE(sum->Answered && !sum->MadeMistake) << sum->RealPrompt();
    }

    const Ref<BouncySumsChannel> channel = stage.assets.Get<BouncySumsChannel>("bouncy_channel");
};

TEST(BouncySums, IsPlayedFromTheHomeToAScoreThatIsStillThereTheNextDay) {
    Outside outside;
    std::string score;
    {
        Diver sem(outside);
        const int coins = sem.Coins();
        EXPECT_EQ(sem.Read("start.play"), "Speel alle tafels");
        for (const int table : {7, 5, 3, 5}) sem.Choose(table);
        sem.Look("bouncy-start");
        sem.Go("start.play", "game");
        EXPECT_EQ(sem.Posted("/start").at(0)["filters"], "[7,3]");

        sem.WaitForBeat(1);
        EXPECT_EQ(sem.Read("game.sum"), "3");
        const Ref<BouncySumsQuestion> sum = sem.channel->CurrentQuestion();
        sem.Tap("key_" + sum->answer.substr(0, 1));
        EXPECT_EQ(sum->currentAnswer, "") << "too early";
        const std::string asked = FormatText("{0}×{1}=", std::stoi(sum->answer) / std::stoi(sum->table), sum->table);
        sem.WaitForBeat(8);
        EXPECT_EQ(sem.Read("game.sum"), asked + "<alpha=#AA><alpha=#00>" + std::string(sum->answer.size(), '?'));
        sem.WaitForBeat(13);
        sem.Tap("key_0");
        sem.Pass(0.4f);
        EXPECT_EQ(sem.Find("game.falling")->GetAllBelow<Text>().size(), 1u) << "a key counts once";
        sem.SavePicture("bouncy-slow-down");
        sem.WaitForBeat(18);
        EXPECT_EQ(sem.Read("game.sum"), asked + "<alpha=#AA>" + sum->answer + "<alpha=#00>");
        for (const char digit : sum->answer) sem.Tap(std::string("key_") + digit);

        while (sem.channel->IsGamePlaying) {
            sem.TypeAnswer();
            sem.Pass(0.3f);
            if (sem.channel->AnsweredCount == 4) sem.SavePicture("bouncy-right");
        }
        sem.Until([&] { return sem.Sees("end"); }, 90);
        sem.Pass(2);
        sem.SavePicture("bouncy-confetti");
        sem.Pass(5);
        sem.Look("bouncy-end");
        EXPECT_EQ(sem.Read("end.tables"), "3, 7");
        score = sem.Read("end.score");

        auto batches = sem.Posted("/answers");
        ASSERT_EQ(batches.size(), 1u);
        EXPECT_EQ(batches[0]["session_completed"], "true");
        EXPECT_EQ(batches[0]["answers-0-is_correct"], "false");
        EXPECT_EQ(sem.Coins(), coins + sem.channel->AnsweredCount - 1);

        const float lastTempo = std::round(sem.channel->BPM());
        EXPECT_GT(lastTempo, 140);
        sem.Go("end.again", "game");
        sem.WaitForBeat(1);
        EXPECT_NEAR(sem.channel->BPM(), lastTempo * 0.8908987f, 0.01);
        EXPECT_FALSE(sem.Hears("end-music"));
    }
    Diver sem(outside);
    EXPECT_EQ(sem.Read("start.best"), "Jouw record: " + score);
    sem.Look("bouncy-best");
}

TEST(BouncySums, AChildThatIsStuckStillComesToTheEnd) {
    Outside outside;
    Diver kuba(outside, {"pl", "kuba", "rakieta", true});
    kuba.Turn();
    kuba.Look("bouncy-start");
    kuba.Go("start.play", "game");
    kuba.WaitForBeat(8);
    kuba.Look("bouncy-game");
    kuba.Until([&] { return kuba.Sees("end"); }, 65 * kuba.frameRate);
    kuba.Pass(1.5f);
    kuba.Look("bouncy-end");
    EXPECT_TRUE(kuba.Posted("/answers").empty());
    kuba.Go("end.other", "start");
    EXPECT_FALSE(kuba.Hears("bouncy"));
}

TEST(BouncySums, LeavingInTheMiddlePostsOnceAndLeavesNoMusic) {
    Outside outside;
    Diver hugo(outside, {"de", "hugo", "rakete"});
    for (const std::size_t round : {1, 2}) {
        hugo.Go("start.play", "game");
        hugo.TypeAnswer();
        round == 1 ? hugo.Tap("game.exit") : hugo.Type(Key::Back);
        hugo.Pass(4);
        auto batches = hugo.Posted("/answers");
        ASSERT_EQ(batches.size(), round);
        EXPECT_EQ(batches.back()["round_number"], std::to_string(round));
        EXPECT_EQ(batches.back()["session_completed"], "false");
        EXPECT_FALSE(hugo.Hears("band") || hugo.Hears("bouncy"));
        EXPECT_TRUE(hugo.Sees("start"));
    }
    hugo.Type(Key::Back);
    hugo.Pass(2);
    hugo.Look("games-on-the-home");
}

TEST(BouncySums, WithoutANetworkAGameIsPlayedUndisturbedAndPaidTheNextDay) {
    Outside outside;
    int coins = 0;
    {
        Diver sem(outside);
        coins = sem.Coins();
        sem.Go("start.play", "game");
        sem.TypeAnswer();
        sem.channel->OnGameEnded();
        sem.Approach("end.again");
        sem.network->gone = true;
        sem.Go("end.again", "game");
        sem.TypeAnswer();
        sem.Pass(30);
        EXPECT_TRUE(sem.CanTap("key_1"));
        sem.Tap("game.exit");
        sem.Pass(1);
    }
    Diver sem(outside);
    sem.Until([&] { return sem.Coins() == coins + 2; }, 600);
}

TEST(BouncySums, ARecordIsAChildsOwnAndCountsForItsTables) {
    TestApp app;
    const Ref<Preferences> preferences = app.graph.Get<Preferences>();
    const auto best = app.OpenText("best: best_score\n    BestScore game=sums")->Get<BestScore>();
    for (const char* child : {"1", "2"}) {
        const auto user = Make<BaseUser>();
        user->id = child;
        app.graph.Get<Bus>()->Publish(UserSignals::model_CurrentUser, user);
        EXPECT_FALSE(best->Offer(0)) << "who does nothing breaks no record";
        EXPECT_TRUE(best->Offer(400));
        best->ShowFor("[2]");
        EXPECT_TRUE(best->Offer(20)) << "one table earns less";
        EXPECT_FALSE(best->Offer(20));
        best->ShowFor("");
        EXPECT_FALSE(best->Offer(300));
    }
}

TEST(BouncySums, LeavingJustBeforeTheScoreCallsOffTheParty) {
    Outside outside;
    Diver sem(outside);
    sem.Go("start.play", "game");
    sem.TypeAnswer();
    sem.channel->OnGameEnded();
    sem.Tap("game.exit");
    sem.Pass(4);
    EXPECT_TRUE(sem.Sees("start"));
    EXPECT_FALSE(sem.Hears("end-music"));
    EXPECT_EQ(sem.Posted("/answers").size(), 1u);
}

// ---- for a hosting page ----

struct HostedBouncySums : testing::Test {
    HostedBouncySums() {
        app.graph.Provide(Make<Preferences>(":memory:"));
        entry = app.Open("bouncy_sums_hosted")->Get<ExternalCommunication>();
    }

    TestApp app;
    Ref<ExternalCommunication> entry;
    const Ref<BouncySumsChannel> channel = app.assets.Get<BouncySumsChannel>("bouncy_channel");
};

TEST_F(HostedBouncySums, PlaysWhatThePageAsksForWithOneDigitAFrame) {
    entry->BouncySumsStartGame(R"({"filters": [1], "bpm": 200, "game_time": 10})");
    app.Until([&] { return channel->IsAnswering(); }, 300);
    EXPECT_EQ(channel->BPM(), 200);
    EXPECT_FLOAT_EQ(app.Find("play_time.passed")->anchors.max.x, channel->PercentageCompleted());
    app.SavePicture("bouncy-hosted");
    std::vector<int> digits;
    const auto numpad = app.assets.Get<NumpadChannel>("bouncy_digits");
    numpad->InputPressed.Add(*entry, [&](int digit) { digits.push_back(digit); });
    app.Type("53");
    EXPECT_EQ(digits, std::vector{3});
    entry->BouncySumsCancelGame();
    EXPECT_FALSE(channel->IsGamePlaying || app.Sees("game"));
}

TEST_F(HostedBouncySums, OneThumbNeedNotWaitForTheOther) {
    entry->BouncySumsStartGame("{}");
    std::string digits;
    app.assets.Get<NumpadChannel>("bouncy_digits")->InputPressed.Add(*entry, [&](int digit) {
        digits += std::to_string(digit);
    });
    app.Step(60);
    app.stage.pointers.Press(0, app.Find("key_2")->StagePosition().Flat());
    app.Step();
    app.stage.pointers.Press(1, app.Find("key_0")->StagePosition().Flat());
    app.Step();
    EXPECT_EQ(digits, "20");
}

// A bar of silence with a click in the middle of each beat, on one side.
Ref<AudioClip> Clicks(int side) {
    constexpr int rate = 44000, beat = rate * 60 / 110;
    Samples samples{{rate, 2, 4 * beat}, std::vector<std::int16_t>(2 * 4 * beat)};
    for (int i = 0; i < 4 * beat; ++i)
        if (i % beat >= beat / 2 && i % beat < beat / 2 + 400) samples.values[2 * i + side] = 20000;
    return Make<AudioClip>("clicks", std::move(samples));
}

TEST_F(HostedBouncySums, MusicStaysInStepWithItselfAndTheBeatForThreeMinutes) {
    Speaker& speaker = app.stage.Shared<Speaker>();
    speaker.SetLevel("SoundVol", -200);
    app.Find("band")->Get<LayeredSource>()->SetLayers({Clicks(0), Clicks(1)});

    long sample = 0;  // since the game was asked for
    std::vector<double> due, clicks[2];
    const double begin = app.stage.clock.real;
    channel->Beat.Add(*entry, [&](const BeatInfo& beat) {
        due.push_back(app.stage.clock.real - beat.late + beat.BeatTime() / 2 - begin);
    });
    entry->BouncySumsStartGame(R"({"filters": [2], "game_time": 600})");
    while (app.stage.clock.real - begin < 180) {
        const bool thinksLong = channel->AnsweredCount % 5 == 4 && channel->CurrentBeat < 30;
        if (const auto sum = channel->CurrentQuestion(); channel->IsAnswering() && !thinksLong)
            app.stage.keyboard.Type(sum->answer.substr(sum->currentAnswer.size(), 1));
        app.Step();
        // What a frame has begun is heard from the end of that frame on.
        for (std::size_t i = 0; i < speaker.Heard().size(); i += 2, ++sample)
            for (const int side : {0, 1}) {
                const double now = static_cast<double>(sample) / 48000 + 1.0 / app.frameRate;
                const bool isNew = clicks[side].empty() || now - clicks[side].back() > 0.05;
                if (speaker.Heard()[i + side] > 0.2f && isNew) clicks[side].push_back(now);
            }
    }

    EXPECT_GT(channel->BPM(), 200);
    ASSERT_NEAR(clicks[0].size(), due.size(), 1);
    for (std::size_t beat = 0; beat < clicks[0].size(); ++beat) ASSERT_NEAR(clicks[0][beat], due[beat], 0.005) << beat;
    EXPECT_GT(clicks[1].size(), 100u);
    EXPECT_LT(clicks[1].size(), clicks[0].size()) << "the second layer waits for a streak";
    for (const double click : clicks[1]) ASSERT_TRUE(std::ranges::binary_search(clicks[0], click)) << click;
}

}  // namespace

}  // namespace Kelmo::BouncySums
