#include "mission/counters/celebration.h"
#include "mission/counters/endscreen_pieces.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

class PieceEar : public Object {
    DESCRIBED
public:
    void Name() { heard += "name "; }
    void Coins() { heard += "coins "; }
    std::string heard;
};
DESCRIBE(PieceEar,
    on<&T::Name>(EndscreenPieceSignals::cmd_CloudVink_Done), on<&T::Coins>(EndscreenPieceSignals::cmd_Coins_Done))

TEST(CountersTest, EachPieceEndsOnItsNumberAndTellsWhenItIsDone) {
    TestApp app;
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "ContentNavigation");
    const auto ear = Make<PieceEar>();
    app.bus->Register(*ear);
    app.Open("backdrop");
    const Ref<Node> card = app.Open("mission_name_card");
    card->Get<MissionEndscreenCloudVinkManager>()->ApplyModel("De tafels", "");
    card->SetActive(true);
    app.Step(60);
    app.SavePicture("counters-name");
    app.Step(100);
    EXPECT_EQ(ear->heard, "name ");
    for (const int coins : {0, 100}) {
        const Ref<Node> counter = app.Open("coins_counter");
        counter->Get<MissionEndscreenCoinsManager>()->ApplyModel_CoinsOnly(coins);
        app.Step(210);
        EXPECT_EQ(counter->Find("score")->Get<Text>()->text, FormatText("+{0}", coins));
    }
    EXPECT_EQ(ear->heard, "name coins coins ");
}

TEST(CountersTest, BonusesAreAddedOneByOneEvenForWhoLeaves) {
    TestApp app;
    const auto state = Make<MissionProgressState>();
    state->session = Make<QuizSessionModel>();
    state->session->coins_sqp = 20;
    state->bonusses = {Make<BonusModel>("first", 10), Make<BonusModel>("second", 5)};
    app.Open("backdrop");
    const auto counter = app.Open("coins_counter")->Get<MissionEndscreenCoinsManager>();
    counter->ApplyModel(state);
    counter->Activate();
    app.Step(60);
    app.SavePicture("counters-coins");
    EXPECT_EQ(state->session->coins_sqp, 20);
    app.Step(30);
    EXPECT_EQ(state->session->coins_sqp, 30);
    counter->DisableObject();
    EXPECT_EQ(state->session->coins_sqp, 35);
}

TEST(CountersTest, KelmoNeverStopsDancing) {
    TestApp app;
    const auto dancer = app.Open("celebrating_kelmo")->GetBelow<SkeletonGraphic>();
    std::set<std::string> seen;
    app.frameRate = 4;
    app.Until([&] { return seen.insert(dancer->Current()->name), seen.size() == 8; }, 2000);
    for (const std::string& name : seen) EXPECT_TRUE(dancer->HasAnimation(name)) << name;
    app.SavePicture("counters-kelmo");
}

}  // namespace
}  // namespace Kelmo
