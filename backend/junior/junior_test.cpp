#include "backend/backend_test.h"

namespace Backend {
namespace {

struct JuniorServerTest : BackendTest {
    JuniorServerTest() { LogIn("noor", "kikker"); }

    int Post(const std::string& path, const std::string& body = "") { return Ask("POST", "/junior" + path, body).code; }
    Json Areas(const std::string& world) { return Get("/junior/worlds/" + world)["areas"]; }
    HttpReply Fetch(const std::string& url) { return Ask("GET", url.substr(backend.Address().size())); }
    HttpReply Redeem(const std::string& code) {
        return Ask("POST", "/junior/token", "client_id=" + backend.ClientId() + "&client_secret=" +
                                                backend.ClientSecret() + "&grant_type=authorization_code&code=" + code);
    }
};

TEST(JuniorContent, EveryWorldCanBeCompletedByDoingWhatTheVoiceAsks) {
    EXPECT_EQ(std::system("python3 -B backend/junior/check/check.py >/dev/null"), 0);
}

TEST_F(JuniorServerTest, ACodeCountsOnceAndAfterThatOnlyTheToken) {
    token.clear();
    const Json login = Json::parse(Ask("POST", "/nl/login/password", "username=noor&password=kikker").body);
    EXPECT_EQ(login["editions"], Json::array({"kelmo", "kelmo_junior"}));
    EXPECT_TRUE(Fetch(login["question_audio_url"]).body.starts_with("OggS")) << "who chooses may not read yet";
    const std::string given = Json::parse(Redeem(login["code"]).body)["access_token"];
    EXPECT_EQ(Redeem(login["code"]).code, 400);
    EXPECT_EQ(Ask("GET", "/junior/init").code, 401);

    token = given;
    backend.Step(5h);
    EXPECT_EQ(Redeem(login["code"]).code, 200);
    EXPECT_EQ(Get("/junior/init")["home_world_href"]["href"], "/worlds/home");
}

TEST_F(JuniorServerTest, AreasStayWhereEachChildHasPlacedThem) {
    EXPECT_NE(Get("/junior/init")["video_intro_url"], "");
    EXPECT_EQ(Areas("garden")[2]["required_curiosity_points"], 4) << "an open area asks for all shares so far";
    const std::string unlock = Areas("garden")[2]["unlock_area_href"]["href"];

    EXPECT_EQ(Post(unlock, R"({"coordinate": [1]})"), 400);
    EXPECT_EQ(Post(unlock, R"({"coordinate": [0, 0]})"), 409);
    EXPECT_EQ(Post("/worlds/meadow/areas/203/unlock", R"({"coordinate": [1, 0]})"), 404);
    EXPECT_EQ(Post(unlock, R"({"coordinate": [1, -1]})"), 200);
    EXPECT_EQ(Post(unlock, R"({"coordinate": [0, 1]})"), 200);
    EXPECT_EQ(Post(Areas("garden")[2]["complete_area_href"]["href"]), 200);
    Restart();

    const Json area = Areas("garden")[2], door = Areas("home")[1]["element"];
    EXPECT_EQ(area["coordinate"], Json::array({1, -1}));
    EXPECT_EQ(area["required_curiosity_points"], 3) << "a completed one for its own";
    EXPECT_FALSE(area.contains("unlock_area_href") || area.contains("complete_area_href"));
    EXPECT_EQ(door["unlocked_areas"], 2);
    EXPECT_EQ(door["completed_areas"], 1);
    EXPECT_EQ(Get("/junior/init")["video_intro_url"], "");

    LogIn("sem", "raket");
    EXPECT_FALSE(Areas("garden")[2].contains("coordinate"));
}

TEST_F(JuniorServerTest, RepliesNameMediaInTheChildsLanguageThatCanBeFetched) {
    const Json reaction = Get("/junior/worlds/garden/reactions")["data"][0], home = Get("/junior/worlds/home");
    EXPECT_TRUE(reaction["behaviour_id"].is_number() && reaction["source_element_id"].is_number());
    const std::string line = Get("/junior/worlds/cinema/reactions")["data"][0]["reaction_outputs"][0]["audio_url"];
    EXPECT_TRUE(Fetch(line).body.starts_with("OggS"));
    EXPECT_TRUE(Fetch(home["sfx_background_audio_url"]).body.starts_with("OggS"));
    EXPECT_TRUE(Fetch(home["areas"][1]["element"]["theme_image_url"]).body.starts_with("\x89PNG"));
    EXPECT_EQ(Fetch(Get("/junior/worlds/cinema")["videos"][0]["video_url"]).code, 200);
    for (const char* outside : {"/junior/pictures/..--art--things--cat.png", "/junior/sounds/--etc--x.ogg"})
        EXPECT_EQ(Ask("GET", outside).code, 404) << outside;
    EXPECT_EQ(Ask("GET", "/junior/pictures/things----cat.png").code, 404) << "a second name is a second drawing to keep";

    LogIn("zosia", "zabka");
    EXPECT_NE(Get("/junior/worlds/cinema/reactions")["data"][0]["reaction_outputs"][0]["audio_url"], line);
}

TEST_F(JuniorServerTest, ResultsEventsAndErrorsAreKept) {
    const std::string end = Get("/junior/games/twins")["end_href"]["href"];
    EXPECT_EQ(Post(end, R"({"duration": 12.5, "correct_ratio": 0.75, "state": "completed"})"), 200);
    EXPECT_EQ(Post(end, R"({"duration": 1, "correct_ratio": 2, "state": "completed"})"), 400);
    EXPECT_EQ(Post("/events", "[]"), 400);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Post("/events", R"({"event_name": "Paused"})"), 200);
    EXPECT_EQ(Post("/errors", R"({"error": "Error: only a test"})"), 200);
    backend.Stop();

    Database database(DatabaseFile());
    const auto results = database.Run("SELECT * FROM junior_result");
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].Float("correct_ratio"), 0.75f);
    EXPECT_EQ(database.Run("SELECT * FROM junior_event").at(0).Int("count"), 2);
    EXPECT_EQ(database.Run("SELECT * FROM junior_error").at(0).Text("error"), "Error: only a test");
}

}  // namespace
}  // namespace Backend
