#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, RankingsNameNoStrangersChild) {
    Change("INSERT INTO account (id, username, password, name, language, avatar, grade, is_guest, coins, xp, gems) "
           "SELECT 999, 'mila', '', 'Mila', language, avatar, grade, 0, 0, 0, 0 FROM account WHERE username = 'sem'");
    const auto now = std::chrono::system_clock::to_time_t(Kelmo::TimeOfTests());
    Change("INSERT INTO payment VALUES (999, 'x', 0, 900000, 0, " + std::to_string(now) + ")");
    const Json top = Get("/v3/activity/leaderboards/all/top")["rankings"];
    EXPECT_EQ(top.size(), 10u);
    EXPECT_EQ(top.dump().find("mila"), std::string::npos) << top;
}

TEST_F(PlayTest, ARankingShowsWhoIsNextToTheChild) {
    LogIn("finn", "vijver");
    LogIn("sem", "raket");
    const auto now = std::chrono::system_clock::to_time_t(Kelmo::TimeOfTests());
    Change("INSERT INTO payment SELECT id, 'x', 0, 900000, 0, " + std::to_string(now) +
           " FROM account WHERE username = 'finn'");
    const Json rows = Get("/v3/activity/leaderboards/all/close")["rankings"];
    ASSERT_EQ(rows.size(), 5u);
    for (std::size_t i = 1; i < rows.size(); ++i)
        EXPECT_EQ(std::stoi(rows[i].value("position", "")), std::stoi(rows[i - 1].value("position", "")) + 1) << rows;
}

TEST_F(PlayTest, ATrophyIsWonByPlayingAndPaysOnce) {
    const std::string firstLevel = "/v3/activity/achievements/21/collect",
                      firstChest = "/v3/activity/achievements/41/collect";
    EXPECT_EQ(Post(firstLevel), 400);
    Play("sums/tafels/1");
    const int before = Coins();
    Ears otherDevice(SocketUrl());
    EXPECT_EQ(otherDevice.Next(), "WssWelcome");
    EXPECT_EQ(Post(firstLevel), 200);
    EXPECT_TRUE(otherDevice.HearsOf("/v3/player"));
    EXPECT_EQ(Post(firstLevel), 200);
    EXPECT_EQ(Coins(), before + 20);

    EXPECT_EQ(Post(firstChest), 400);
    Play("sums/tafels/2");
    EXPECT_EQ(Post(firstChest), 200) << "there was a game in it";
}

}  // namespace Backend
