#include "backend/backend_test.h"

namespace Backend {
namespace {

// The first topic of this room is the mission that the child has just played.
TEST_F(PlayTest, BattlesAskWhatTheirPlayersHaveNotHadForLong) {
    for (const char* level : {"sums/plus-en-min/1", "sums/plus-en-min/2"}) Play(level);
    const std::string room = "/v3/live-battles/nl-medior-1";
    EXPECT_EQ(Ask("POST", room + "/join", "client_socket_id=phone").code, 200);
    const Json questions = Get(room + "/rounds/0")["questions"];
    EXPECT_EQ(questions.size(), 5u);
    for (const Json& question : questions)
        EXPECT_TRUE(question["id"].get<std::string>().starts_with("sums/plus-en-min/3/")) << question["id"];
    LogIn("fenna", "panda");
    EXPECT_EQ(Get(room + "/rounds/0")["questions"], questions) << "the same for all";
}

}  // namespace
}  // namespace Backend
