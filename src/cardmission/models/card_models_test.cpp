#include "cardmission/models/card_mission_model.h"

#include <gtest/gtest.h>

namespace Kelmo::App::CardMission {

TEST(CardModels, NewCardsJoinTheBoardOnce) {
    const auto mission = Make<CardMissionModel>();
    const auto fill = [&](const char* text) {
        mission->OnBeforeModelize();
        Fill(*mission, Json::parse(text));
        mission->OnModelized({});
    };
    fill(R"({"skin_code": "sums", "boss_progress": {}, "card_urls": [{"href": "/0", "href_type": "OnboardingCard"}]})");
    EXPECT_TRUE(mission->HasOnboardingCard());
    EXPECT_EQ(mission->boss_progress->skin_code, "sums");
    EXPECT_EQ(mission->boss_progress->Progress(), 0);

    for (int times = 0; times < 2; ++times) fill(R"({"new_cards": [{"href": "/1"}, {"href": "/2"}]})");
    EXPECT_EQ(mission->card_urls.size(), 3u);
    EXPECT_FALSE(mission->HasOnboardingCard());
    fill("{}");
    EXPECT_FALSE(mission->HasNewCards());
}

TEST(CardModels, CoinsThatAreStillToBeWonAreAQuestionMark) {
    const std::tuple<const char*, int, const char*> cases[] = {
        {"timed", 0, "?"}, {"one_shot", 0, "?"}, {"timed", 15, "15"}, {"play_x_questions", 0, "0"}};
    for (const auto& [type, coins, shown] : cases) {
        const auto card = Make<BaseCardModel>();
        Fill(*card, {{"card_type", type}, {"bonus_coins", coins}});
        EXPECT_EQ(card->BonusCoins(), shown) << type;
    }
}

}  // namespace Kelmo::App::CardMission
