#include "minigames/bouncy/play/game_layout.h"
#include "minigames/bouncy/screen/end_layout.h"
#include "minigames/bouncy/screen/start_layout.h"
#include "minigames/feeder/kitchen/feedable_item.h"
#include "minigames/feeder/kitchen/monster.h"
#include "minigames/feeder/kitchen/monster_renderer.h"
#include "minigames/feeder/screen/end_layout.h"
#include "minigames/feeder/screen/game_layout.h"
#include "minigames/feeder/screen/start_layout.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

// ---- The monster feeder

static MonsterAssets MonsterLook(const Tester& tester, int index) {
    Stage& stage = tester.node->stage;
    return stage.assets.Get<MonsterAssetsList>("feeder_monsters")->At(index, stage.Shared<Sprites>());
}

// So that two photographs of them are alike.
static void CalmMonstersSoon(Tester& tester) {
    tester.Animate().Wait(0.5f).Call([&tester] {
        int index = 0;
        for (const Ref<Monster>& monster : tester.node->GetAllBelow<Monster>()) {
            monster->node->GetBelow<MonsterRenderer>()->DisableSwayingMovement();
            monster->ApplyMonsterAsset(MonsterLook(tester, index++));
        }
    });
}

static void ApplyFeederStart(Tester& tester, const Json& data) {
    Applies<MonsterFeederStartLayout, MonsterFeederGameModel>(tester, data);
    CalmMonstersSoon(tester);
}

static void ApplyFeederRound(Tester& tester, const Json& data) {
    const auto mode = tester.Modelize<GameMode>(data);
    const Json& groups = data.at("words");
    for (const auto& [letters, words] : groups.items())
        mode->words.emplace_back(letters, ValueAt<std::vector<Ref<LearningGameQuestion>>>(groups, letters));
    tester.node->Find("instruction")->SetActive(false);
    tester.Subject<MonsterFeederGameLayout>().ApplyModel(mode);
    CalmMonstersSoon(tester);
}

static void ShowHint(Tester& tester, const Json&) {
    FeedableItem& cake = tester.Subject<FeedableItem>();
    const Ref<FeedableItemModel> model = cake.GetAnswer();
    model->text = model->Hint();
    cake.ApplyModel(model);
}

static void ApplyMonster(Tester& tester, const Json& data) {
    int& index = tester.Memory<int>();
    tester.Subject<Monster>().ApplyModel({TextAt(data, "choice"), MonsterLook(tester, index++)});
}

// ---- Bouncy sums

using namespace BouncySums;

static Ref<BouncySumsChannel> ConnectedChannel(const Tester& tester) {
    const auto channel = tester.node->stage.assets.Get<BouncySumsChannel>("bouncy_channel");
    channel->Connect(tester.node->stage.clock, tester.Injected<Preferences>());
    return channel;
}

static void PlayAllTables(Tester& tester, const Json&) {
    ConnectedChannel(tester);
    tester.Subject<BouncySumsGameLayout>().ApplyModel(Make<MultiplicationGameModel>());
}

static void ApplyBouncyEnd(Tester& tester, const Json& data) {
    const auto channel = Make<BouncySumsChannel>();
    channel->Connect(tester.node->stage.clock, tester.Injected<Preferences>());
    channel->OnStartGame(Make<MultiplicationGameModel>());
    channel->Score = ValueAt(data, "Score", 0.0f);
    channel->HighScore = ValueAt(data, "HighScore", 0);
    channel->AnsweredCount = ValueAt(data, "AnsweredCount", 0);
    tester.Subject<BouncySumsEndLayout>().ApplyModel(*channel, static_cast<int>(channel->Score) == channel->HighScore);
}

// The feeder has a canvas of its own, which lies on its side.
static std::string OnItsSide(const std::string& layout) {
    return "size=2560,1440 scale=0.42,0.42,1\nRectMask\nlayout: " + layout;
}

TesterTable TrainerTesters() {
    return {"trainers", {
        {"ux_MonsterFeederStartLayout", OnItsSide("feeder_start"), ApplyFeederStart},
        {"ux_MonsterFeederGameLayout", OnItsSide("feeder_play"), ApplyFeederRound},
        {"ux_MonsterFeederEndLayout", OnItsSide("feeder_end"), Applies<MonsterFeederEndLayout, GameMode>},
        {"ux_FeedableItem", "cake", Applies<FeedableItem, FeedableItemModel>, {{"ShowHint", ShowHint}}},
        {"ux_Monster", "monster position=100,500", ApplyMonster,
         {{"SetEatingAnimation", Calls<&Monster::SetEatingAnimation>},
          {"SetIdleAnimation", Calls<&Monster::SetIdleAnimation>},
          {"SetReadyToEatAnimation", Calls<&Monster::SetReadyToEatAnimation>},
          {"SetCorrectAnimation", Calls<&Monster::SetCorrectAnimation>},
          {"SetWrongAnimation", Calls<&Monster::SetWrongAnimation>},
          {"SetNeglectedAnimation", Calls<&Monster::SetNeglectedAnimation>},
          {"SetFullAnimation", Calls<&Monster::SetFullAnimation>}}},
        {"Ux_BouncySumsStartLayout", "bouncy_start",
         AppliesNew<BouncySumsStartLayout, BouncySumsStartModel>},
        {"Ux_BouncySumsGameLayout", "bouncy_play", PlayAllTables},
        {"Ux_BouncySumsEndLayout", "bouncy_end", ApplyBouncyEnd},
    }};
}

}  // namespace Kelmo::TDD
