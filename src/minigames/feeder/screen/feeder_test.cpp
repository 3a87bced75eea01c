#include "minigames/feeder/kitchen/feedable_item.h"
#include "minigames/feeder/kitchen/monster.h"
#include "minigames/trainer/test_gamer.h"
#include "mission/views/header_progress_icon.h"

#include <gtest/gtest.h>

namespace Kelmo {

namespace {

struct Baker : Gamer {
    explicit Baker(Outside& outside, const ChildOptions& options = {"nl", "sem", "raket"}) : Gamer(outside, options) {
        Open("monster_feeder_widget", "monster_feeder_screen");  // which turns its device
        Pass(0.5f);
    }

    void Play(const std::string& mode) {
        TapText(mode);
        Go("start.play", "cake");
        Pass(1.5f);
    }

    std::vector<Ref<FeedableItem>> Cakes() const {
        std::vector<Ref<FeedableItem>> cakes = stage.Root().GetAllBelow<FeedableItem>();
        std::erase_if(cakes, [](const auto& cake) { return !cake->CanBeFed() || cake->node->position.y != 0; });
        return cakes;
    }

    Ref<Monster> MonsterFor(const FeedableItem& cake, bool isRight = true) const {
        for (const Ref<Monster>& monster : stage.Root().GetAllBelow<Monster>())
            if ((monster->Choice() == cake.GetAnswer()->choice) == isRight) return monster;
        return nullptr;
    }

    void Send(const FeedableItem& cake, const Monster& monster) {
        Tap(*cake.node);
        Tap(*monster.node->Find("touch"));
    }

    void Carry(const FeedableItem& cake, const Monster& monster) {
        cake.node->name = "held";
        monster.node->name = "hungry";
        Press("held");
        Slide("hungry.touch");
        stage.pointers.Move(0, finger = finger + Vec2{150, -150});
        Pass(0.3f);
        cake.node->name = "cake";
        monster.node->name = "monster";
    }

    // First to those that are full by now, which no finger could.
    void SendByKeys(const FeedableItem& cake) {
        Tap(*cake.node);
        Pass(4);
        const std::vector<Ref<Monster>> monsters = stage.Root().GetAllBelow<Monster>();
        const auto press = [&](const Ref<Monster>& monster) {
            Type(std::to_string(std::ranges::find(monsters, monster) - monsters.begin() + 1));
        };
        for (const Ref<Monster>& monster : monsters)
            if (monster->IsFull()) press(monster);
        press(MonsterFor(cake));
    }

    long JelliesWon() const {
        return std::ranges::count_if(stage.Root().GetAllBelow<App::Mission::HeaderProgressIcon>(),
                                     [](const auto& jelly) { return jelly->On(); });
    }

    static std::string Face(const Monster& monster) {
        const std::string mouth = monster.node->Find("mouth")->Get<Engine::Picture>()->sprite->name;
        return mouth.substr(mouth.rfind('-') + 1);
    }
};

void ExpectHintAboveCakes(Baker& child) {
    child.Until([&] { return child.Sees("instruction"); }, 300);
    for (const Ref<FeedableItem>& cake : child.Cakes())
        EXPECT_GT(child.Find("instruction")->Bounds().min.y, cake->node->Bounds().max.y);
}

TEST(MonsterFeeder, IsPlayedFromTheHomeToAScoreThatIsStillThereTheNextDay) {
    Outside outside;
    std::string score;
    {
        Baker sem(outside);
        const int coins = sem.Coins();
        EXPECT_FALSE(sem.Sees("start.play"));
        sem.Look("feeder-start");
        sem.Play("oe, ui of eu");

        const Ref<FeedableItem> first = sem.Cakes().at(0);
        const Ref<Monster> wrong = sem.MonsterFor(*first, false), right = sem.MonsterFor(*first);
        sem.Carry(*first, *wrong);
        sem.Look("feeder-dragging");
        EXPECT_EQ(sem.Face(*right), "hover");
        EXPECT_LT((wrong->MouthPosition() - first->node->StagePosition()).Length(), 100) << "it stretches for the cake";
        sem.Release();
        EXPECT_EQ(sem.Face(*wrong), "disgusted");
        EXPECT_TRUE(sem.Hears("monsters/nl/" + wrong->Choice() + "/disgusted"));
        sem.Pass(5);
        sem.Send(*first, *wrong);
        sem.Pass(5);
        EXPECT_EQ(first->node->GetBelow<Text>()->text, first->GetAnswer()->Hint());
        sem.Carry(*first, *right);
        sem.Release();
        EXPECT_EQ(sem.Face(*right), "eating");
        sem.Pass(2);
        EXPECT_EQ(sem.JelliesWon(), 1);

        for (int fed = 1; fed < 20; ++fed) {
            sem.Until([&] { return !sem.Cakes().empty(); }, 300);
            const Ref<FeedableItem> cake = sem.Cakes().front();
            fed == 19 ? sem.SendByKeys(*cake) : sem.Send(*cake, *sem.MonsterFor(*cake));
            sem.Pass(0.3f);
            if (fed == 8) sem.Look("feeder-two-belts");
            if (fed == 9) ExpectHintAboveCakes(sem);
        }
        EXPECT_EQ(sem.Find("belts")->Children().size(), 2u);
        EXPECT_EQ(sem.Find("band")->Get<LayeredSource>()->HeardLayers(), 5);
        sem.Until([&] { return sem.Sees("end.score"); }, 120);
        sem.Pass(4);
        sem.Tap(*right->node->Find("touch"));
        EXPECT_EQ(sem.Face(*right), "hover") << "it burps";
        sem.Look("feeder-end");
        EXPECT_EQ(sem.Read("end.header"), "OE of UI of EU");
        score = sem.Read("end.score");

        auto batches = sem.Posted("/answers");
        ASSERT_EQ(batches.size(), 1u);
        EXPECT_EQ(batches[0]["round_number"], "1");
        EXPECT_EQ(batches[0]["answers-1-is_correct"], "false");
        EXPECT_EQ(batches[0]["answers-21-is_correct"], "true");
        EXPECT_EQ(batches[0].Find("answers-22-is_correct"), nullptr) << "what a full monster leaves is no mistake";
        EXPECT_EQ(sem.Coins(), coins + 20);

        sem.Go("end.again", "cake");
        EXPECT_EQ(sem.Posted("/start").size(), 2u);
        EXPECT_FALSE(sem.Hears("monster-feeder/end"));
    }
    Baker sem(outside);
    EXPECT_EQ(sem.Read("start.best"), "Jouw record: " + score);
    sem.Look("feeder-best");
}

TEST(MonsterFeeder, MonstersThatWaitGrowSadAndTheChildGetsAHint) {
    Outside outside;
    Baker hugo(outside, {"de", "hugo", "rakete", true});
    hugo.Play("s, ss oder ß");
    EXPECT_FALSE(hugo.Sees("instruction"));
    const Ref<FeedableItem> cake = hugo.Cakes().at(0);
    const Ref<Monster> monster = hugo.MonsterFor(*cake);
    hugo.Pass(80);
    EXPECT_TRUE(hugo.Sees("instruction"));
    EXPECT_EQ(monster->Streak(), -3);
    EXPECT_EQ(hugo.Face(*monster), "neglected");
    EXPECT_EQ(monster->node->GetBelow<MonsterRenderer>()->CurrentMood().lineThickness, 3);
    hugo.Look("feeder-waiting");

    hugo.Send(*cake, *monster);
    EXPECT_EQ(monster->Streak(), 0);
    EXPECT_FALSE(hugo.Sees("instruction"));

    const int coins = hugo.Coins();
    hugo.network->gone = true;
    while (!hugo.Sees("end.score")) {
        if (const auto cakes = hugo.Cakes(); !cakes.empty()) hugo.Send(*cakes[0], *hugo.MonsterFor(*cakes[0]));
        hugo.Pass(0.3f);
    }
    EXPECT_EQ(hugo.Read("end.header"), "S oder SS oder ß");
    hugo.Pass(20);
    EXPECT_TRUE(hugo.CanTap("end.again")) << "nobody waits for a connection";
    hugo.network->gone = false;
    hugo.Until([&] { return hugo.Coins() == coins + 20; }, 600);
    hugo.Look("feeder-end");
    hugo.Type(Key::Back);
    hugo.Look("games-on-the-home");
}

TEST(MonsterFeeder, LeavingInTheMiddlePostsOnceAndLeavesNoMusic) {
    Outside outside;
    Baker kuba(outside, {"pl", "kuba", "rakieta"});
    const auto feedByKeys = [&] {
        kuba.Play(kuba.Read("modes"));
        kuba.Type(Key::Right);
        kuba.Type("1");
        kuba.Pass(2);
    };
    feedByKeys();
    kuba.Go("game.exit", "start");
    EXPECT_EQ(kuba.Posted("/answers").size(), 1u);
    EXPECT_FALSE(kuba.Hears("band") || kuba.Hears("monster-feeder/end"));

    kuba.network->delay = 3;  // the words of a round that has been left begin nothing
    kuba.TapText(kuba.Read("modes"));
    kuba.Go("start.play", "game");
    kuba.Go("game.exit", "start");
    kuba.network->delay = 0;
    kuba.Pass(4);
    EXPECT_FALSE(kuba.Hears("band"));

    feedByKeys();
    kuba.Type(Key::Back);
    kuba.Pass(2);
    EXPECT_TRUE(kuba.Sees("start"));
    kuba.Type(Key::Back);
    kuba.Pass(2);
    EXPECT_EQ(kuba.Posted("/answers").size(), 2u);
    EXPECT_FALSE(kuba.Hears("band") || kuba.Hears("monster"));
    EXPECT_EQ(kuba.stage.screen.reference, TestApp::phone);
    kuba.Pass(1);
    EXPECT_TRUE(kuba.CanTap("monster_feeder_widget")) << "the home is where the child has left it";
}

TEST(MonsterFeeder, EachLanguageHasItsOwnVoices) {
    TestApp app;
    const auto voices = app.assets.Get<MonsterPhonemeMap>("feeder_voices");
    const auto sadOf = [&](const char* group, const char* language) {
        return voices->GetPhoneme(group, language, app.stage.Shared<AudioClips>()).sad.at(0)->name;
    };
    EXPECT_EQ(sadOf("ei", "nl"), "monsters/nl/ei/sad-1");
    EXPECT_EQ(sadOf("EI", "de"), "monsters/de/ei/sad-1");
    EXPECT_EQ(sadOf("ei", "pl"), "monster-feeder/sad-1");
}

}  // namespace

}  // namespace Kelmo
