#include "core/signals/notification_message_model.h"
#include "home/player/player_data_model.h"
#include "home/player/student_tabs_manager.h"
#include "testing/ear.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class HomeEar : public Object {
    DESCRIBED
public:
    void OnHome(const Ref<OrvantaHomeModel>& home) { heard += home->goal ? "home with goal " : "home "; }
    void OnGoal() { heard += "goal "; }
    void OnNotification(const Ref<NotificationMessageModel>& message) { heard += message->notification_text + " "; }
    void OnPlayerData() { heard += "player "; }
    std::string heard;
};
DESCRIBE(HomeEar,
    on<&T::OnHome>("model://orvanta-home"), on<&T::OnGoal>("cmd://home/Goal"),
    on<&T::OnNotification>("cmd://notification-message/received"), on<&T::OnPlayerData>("cmd://playerdata/updated"))

struct PlayerDataTest : testing::Test {
    PlayerDataTest() {
        app.LogIn();
        app.graph.Provide<IImageDownloader>(pictures, "Default");
        manager = app.graph.Get<StudentTabsManager>();
        app.Step();
        app.bus->Register(*ear);
    }
    std::string After(std::string_view command, const Payload& payload) {
        app.bus->Publish(command, payload);
        app.Step();
        return std::exchange(ear->heard, {});
    }

    OnlineApp app;
    const Ref<TestCache> pictures = Make<TestCache>();
    const Ref<HomeEar> ear = Make<HomeEar>();
    Ref<StudentTabsManager> manager;
};

TEST_F(PlayerDataTest, HearsOfTheHomeWithoutAsking) {
    const auto push = [this](const char* message) { return After("cmd://orvanta-home/wss", Json::parse(message)); };
    EXPECT_EQ(push(R"({"goal": {"ranking": 3}})"), "home with goal ");
    EXPECT_EQ(push(R"({"empty_home": {"image_url": ""}})"), "home with goal ") << "what is not named stays";
    EXPECT_EQ(app.graph.Get<App::Mission::GoalModel>()->ranking, 3);

    EXPECT_EQ(push(R"({"empty_home": {"image_url": "moon.png"}})"), "") << "waits for its picture";
    EXPECT_TRUE(app.hud->isSpinning);
    EXPECT_EQ(push(R"({"empty_home": null})"), "home with goal ");
    pictures->Arrive();
    app.Step(30);
    EXPECT_EQ(ear->heard, "") << "an older picture changes nothing";
    EXPECT_FALSE(app.hud->isSpinning);

    app.bus->Publish("model://current/user");
    EXPECT_EQ(push("{}"), "home ");
}

TEST_F(PlayerDataTest, TellsTheChildOfANewGoalOnly) {
    const auto push = [this](const char* type) {
        return After("cmd://orvanta-home/goal/wss", Json{{"type", type}, {"notification_text", "Play!"}});
    };
    EXPECT_EQ(push("WeekGoalWSS_Created"), "Play! goal ");
    EXPECT_EQ(push("WeekGoalWSS_Deleted"), "goal ");
}

TEST_F(PlayerDataTest, ShowsARewardOnceItHasBeenCollected) {
    const Ref<App::Mission::GoalModel> goal = app.graph.Get<App::Mission::GoalModel>();
    goal->goal = Make<App::Mission::Goal>();
    goal->goal->claim = Make<ApiAction>("/claim");
    const auto bonus = app.graph.Get<OrvantaHomeModel>()->weekend_streak =
        app.graph.Get<App::Mission::WeekendBonusModel>();
    bonus->collect_coins = Make<ApiAction>("/claim");
    for (const auto& [collect, show] : {std::pair("cmd://collect/reward", "cmd://activity/goal-reward-modal/show"),
                                        {"cmd://activity/weekend-bonus-reward-modal/show",
                                         "cmd://weekend-bonus/collected"}}) {
        const auto box = Make<Ear>(*app.bus, show);
        app.network->gone = true;
        app.bus->Publish(collect, goal);
        app.Until([&] { return !app.hud->errors.empty(); }, 3000);
        app.hud->Abort();
        app.hud->errors.clear();
        app.network->gone = false;
        EXPECT_TRUE(box->heard.empty()) << collect << " has failed";
        app.backend.Misbehave({.path = "/claim", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = "{}"});
        for (int tap = 0; tap < 2; ++tap) app.bus->Publish(collect, goal);
        app.Until([&] { return !box->heard.empty(); }, 60);
        app.Step(30);
        EXPECT_EQ(box->heard.size(), 1u) << collect;
    }
    EXPECT_EQ(ear->heard, "player ");
}

TEST_F(PlayerDataTest, GemsHaveToBeGrantedEachTime) {
    const Ref<PlayerDataModel> player = app.graph.Get<PlayerDataModel>();
    const auto ask = [&](const std::string& body) {
        app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = body});
        const auto request = Make<GETRequest>("/v3/player");
        request->no_cache = true;
        app.data->GET(request, nullptr);
        app.Until([this] { return !std::exchange(ear->heard, {}).empty(); }, 30);
    };
    ask(R"({"type": "PlayerData", "gems_enabled": true, "xp_level_min": 100, "xp_level_max": 200, "total_xp": 150})");
    EXPECT_TRUE(player->gems_enabled);
    EXPECT_EQ(player->NextLevelProgress(), 0.5f);
    ask(R"({"type": "PlayerData", "total_xp": 100})");
    EXPECT_FALSE(player->gems_enabled);
    EXPECT_EQ(player->NextLevelProgress(), 0);
}

}  // namespace
}  // namespace Kelmo
