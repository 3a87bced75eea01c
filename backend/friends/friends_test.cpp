#include "backend/backend_test.h"

namespace Backend {

static Json Usernames(const Json& rows) {
    Json names = Json::array();
    for (const Json& row : rows) names.push_back(row["username"]);
    return names;
}

TEST_F(PlayTest, TwoChildrenBecomeFriendsAtOnceAndSeeEachOtherInTheRanking) {
    const std::string semsToken = token, sem = "friend_user_id=" + Get("/v3/me").value("id", "");
    Ears semsEars(SocketUrl());
    EXPECT_EQ(semsEars.Next(), "WssWelcome");
    LogIn("kuba", "rakieta");
    const std::string kubasToken = token, kuba = "friend_user_id=" + Get("/v3/me").value("id", "");
    EXPECT_EQ(Get("/v3/friends/search?q=se")["other_search_results"]["users"], Json::array()) << "another school";
    EXPECT_EQ(Post("/v3/friends/invite", sem), 404) << "an id is not enough";
    EXPECT_EQ(Usernames(Get("/v3/friends/search?q=Sem")["other_search_results"]["users"]), Json::array({"sem"}));

    for (const char* action : {"invite", "revoke"}) EXPECT_EQ(Post(std::string("/v3/friends/") + action, sem), 200);
    token = semsToken;
    EXPECT_EQ(Post("/v3/friends/accept", kuba), 200) << "it has been taken back, which is no fault of sem's";
    for (const char* type : {"Message_Received", "PreFetchedData", "Message_Deleted", "PreFetchedData"})
        EXPECT_EQ(semsEars.Next(), type);
    token = kubasToken;
    EXPECT_EQ(Get("/v3/friends")["confirmed_friends"]["users"], Json::array());

    Post("/v3/friends/invite", sem);
    Post("/v3/friends/accept", sem);
    EXPECT_EQ(Get("/v3/friends")["confirmed_friends"]["users"], Json::array()) << "nobody accepts for the other";
    EXPECT_EQ(semsEars.Next(), "Message_Received");
    EXPECT_EQ(semsEars.Next(), "PreFetchedData");

    token = semsToken;
    const Json letter = Get("/v3/messages")["messages"].back();
    const std::string message = letter["delete_message"]["href"];
    EXPECT_EQ(letter["is_read"], false);
    Post(letter["mark_message_read"]["href"]);
    token = kubasToken;
    Post(message);
    token = semsToken;
    EXPECT_EQ(Get("/v3/messages")["messages"].back()["delete_message"]["href"], message) << "it is not kuba's";
    EXPECT_EQ(Get("/v3/messages")["messages"].back()["is_read"], true);

    Post("/v3/friends/accept", kuba);
    for (std::string heard; heard != "SplashBattleItem"; heard = semsEars.Next())
        ASSERT_NE(heard, "silence") << "a list of battles that is open has the new friend, too";
    Play("sums/tafels/1");
    token = kubasToken;
    const Json rows = Get("/v3/activity/leaderboards/all/friends")["rankings"];
    const auto row = std::ranges::find_if(rows, [](const Json& one) { return one["username"] == "sem"; });
    ASSERT_NE(row, rows.end()) << rows;
    EXPECT_EQ((*row)["xp_number"], std::to_string(2 * session["questions"].size()));
}

}  // namespace Backend
