#include "home/shell/home_header.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"
#include "testing/test_users.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct HomeHeaderTest : testing::Test {
    HomeHeaderTest() {
        app.graph.Provide<IUserManager>(Make<TestUsers>());
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "AvatarCache");
        player = app.graph.Get<PlayerDataModel>();
    }
    int Coins() {
        std::string digits = app.Find("coins.label")->Get<Text>()->text;
        std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        return std::stoi(digits);
    }

    OnlineApp app;
    Ref<PlayerDataModel> player;
};

TEST_F(HomeHeaderTest, CountsOnFromWhatItHasShown) {
    player->total_coins = 12000;
    app.Open("home_header");
    EXPECT_EQ(Coins(), 0);
    app.Step(100);
    EXPECT_EQ(Coins(), 12000);
    EXPECT_EQ(app.Find("coins.label")->Get<Text>()->text.size(), 6u) << "thousands stand apart";

    player->UpdateTotalCoins(12345);
    player->UpdateTotalCoins(12345);
    app.Step();
    EXPECT_EQ(Coins(), 12000);
    app.Step(100);
    EXPECT_EQ(Coins(), 12345);

    app.bus->Publish("cmd://user/logout");
    player->UpdateTotalCoins(20);
    EXPECT_EQ(Coins(), 0) << "these are another child's";
}

TEST_F(HomeHeaderTest, ShowsGemsOnlyToChildrenWhoHaveThem) {
    app.Open("home_header");
    for (const bool hasGems : {false, true}) {
        player->gems_enabled = hasGems;
        player->UpdateTotalCoins(1);
        EXPECT_EQ(app.Sees("gems"), hasGems);
        app.bus->Publish("cmd://playerdata/gem-header", true);
        EXPECT_EQ(app.Sees("coins"), !hasGems);
    }
    app.bus->Publish("cmd://playerdata/coins-exp-header", true);
    EXPECT_TRUE(app.Sees("coins"));
    EXPECT_FALSE(app.Sees("gems"));
}

}  // namespace
}  // namespace Kelmo
