#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, AnAvatarIsPaidOnceAndNeedsItsCoinsAndItsLevel) {
    const auto buy = [&](const std::string& id) { return Post("/v3/shop/avatars/buy", "avatar_preset_id=" + id); };
    EXPECT_EQ(buy("frog"), 400);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 400);
    Change("UPDATE account SET coins = 2000");
    EXPECT_EQ(buy("dragon"), 400);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(Coins(), 1850);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 200);
    EXPECT_EQ(Get("/v3/me")["avatar_3d_name"], "frog");
}

TEST_F(PlayTest, WhatTheShopAnnouncesComes) {
    const auto announced = [&] { return Get("/v3/shop/presents")["upcoming_goodies"]; };
    const auto isThere = [&](const Json& title) {
        const Json goodies = Get("/v3/shop/presents")["goodies"];
        return std::ranges::any_of(goodies, [&](const Json& goodie) { return goodie["title"] == title; });
    };
    auto wait = [&, now = Kelmo::TimeOfTests()](std::chrono::seconds until) mutable {
        const auto time = std::min<std::chrono::system_clock::duration>(24h, until - now.time_since_epoch());
        backend.Step(std::chrono::duration_cast<Duration>(time));
        LogIn("sem", "raket");
        return (now += time).time_since_epoch() < until;
    };
    for (int arrivals = 0; arrivals < 4; ++arrivals) {
        const Json next = announced().at(0);
        EXPECT_FALSE(isThere(next["title"]));
        while (wait(std::chrono::seconds(next["available_timestamp"].get<std::int64_t>())))
            EXPECT_EQ(announced().at(0), next);
        backend.Step(1min);
        EXPECT_TRUE(isThere(next["title"])) << next;
    }
}

TEST_F(PlayTest, TheGemBubbleOpensByItselfOnceForEachPresentThatIsWithinReach) {
    const auto opens = [this] {
        const bool isOpen = Get("/v3/player")["gems_tooltip"]["auto_show_enabled"];
        Get("/v3/home");
        return isOpen;
    };
    std::string seen;
    for (const int gems : {0, 2, 3, 4, 6, 9, 9, 1, 4}) {
        Change("UPDATE account SET gems = " + std::to_string(gems));
        LogIn("sem", "raket");
        seen += opens() ? "!" : ".";
    }
    EXPECT_EQ(seen, "..!..!...") << "a sheet of stickers, and then a sunflower";
}

}  // namespace Backend
