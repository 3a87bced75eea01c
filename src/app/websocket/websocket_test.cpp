#include "app/websocket/websocket_bridge.h"
#include "core/signals/websocket_signals.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class WebsocketListener : public Object {
    DESCRIBED
public:
    void OnWelcome(const Json& message) { Note("welcome", ValueAt<std::string>(message["me"], "id")); }
    void OnPong(const Json& message) { Note("pong", ValueAt<std::string>(message, "id")); }
    void OnHome(const Json& message) { Note("home", ValueAt<std::string>(message, "type")); }
    void OnInbox(const Json& message) { Note("inbox", ValueAt<std::string>(message, "type")); }
    void OnDisconnected() { heard += "disconnected "; }
    void OnSend(const std::string& text) { sent += text; }
    void OnPlayer(const Json& message) { Note("join", ValueAt<std::string>(message, "id")); }
    void OnLeave(const std::string& id) { Note("leave", id); }
    void OnQuestion(const Json&) { heard += "question "; }

    std::string Take() { return std::exchange(heard, {}); }
    std::string heard, sent;

private:
    void Note(const std::string& what, const std::string& value) { heard += what + ":" + value + " "; }
};
DESCRIBE(WebsocketListener,
    on<&T::OnWelcome>(WebSocketSignals::model_WebSocket_Welcome),
    on<&T::OnPong>("cmd://network/wss-ping/response"),
    on<&T::OnHome>("cmd://orvanta-home/wss"),
    on<&T::OnInbox>("cmd://inbox/message/wss/received"),
    on<&T::OnDisconnected>(WebSocketSignals::cmd_WebSocket_Disconnected),
    on<&T::OnSend>(WebSocketSignals::cmd_Send),
    on<&T::OnPlayer>(WebSocketAppSignals::cmd_LiveBattle_Player_Add),
    on<&T::OnLeave>(WebSocketAppSignals::cmd_LiveBattle_Player_Delete),
    on<&T::OnQuestion>(WebSocketAppSignals::cmd_LiveBattle_Room_ShowQuestion))

struct WebsocketTest : testing::Test {
    WebsocketTest() {
        app.bus->Register(*ear);
        app.Open("websocket_module");
    }

    void LogIn(const std::string& name, const std::string& password) {
        app.LogIn(name, password);
        user->token = app.graph.Get<IAuthService>()->CurrentToken();
        app.bus->Publish("model://current/user/changed", user);
    }

    // The socket lives in real time.
    std::string Hear(std::size_t length = 1) {
        for (int i = 0; i < 3000 && ear->heard.size() < length; ++i) {
            app.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return ear->Take();
    }

    OnlineApp app;
    const Ref<WebsocketListener> ear = Make<WebsocketListener>();
    const Ref<BaseUser> user = Make<BaseUser>();
};

TEST_F(WebsocketTest, PushesReachFeaturesForAsLongAsSomebodyIsLoggedIn) {
    LogIn("noor", "kikker");
    const std::string welcome = Hear();
    ASSERT_TRUE(welcome.starts_with("welcome:")) << welcome;
    const std::string id = welcome.substr(8, welcome.size() - 9);
    app.backend.Push(id, {{"type", "OrvantaHome"}});
    app.backend.Push(id, {{"type", "Message_Received"}, {"message", {{"type", "Message_Reward"}}}});
    EXPECT_EQ(Hear(35), "home:OrvantaHome inbox:Message_Reward ");
    EXPECT_EQ(std::ranges::count(ear->sent, 'k'), 3) << "each is acknowledged: " << ear->sent;

    app.bus->Publish("model://current/user", Ref<BaseUser>());
    app.backend.Push(id, {{"type", "OrvantaHome"}});
    app.Step(10);
    EXPECT_EQ(ear->Take(), "");
}

// What it says to subscribe makes the server answer.
static Ref<WebSocketAction> PingChannel() {
    const auto channel = Make<WebSocketAction>();
    channel->node_id = "battle";
    channel->sub = R"({"node_id": "/ping", "msg": {"id": 7}})";
    return channel;
}

TEST_F(WebsocketTest, WhoeverNeedsTheSocketSeesItGoAndComeBackWithItsSubscriptions) {
    LogIn("noor", "kikker");
    Hear();
    const Ref<IWebsocketManager> sockets = app.graph.Get<IWebsocketManager>();
    sockets->SetConnectionRequired(true);
    sockets->Subscribe(PingChannel());
    sockets->Subscribe(PingChannel());
    EXPECT_EQ(Hear(), "pong:7 ");

    app.backend.Stop();
    EXPECT_EQ(Hear(), "disconnected ");
    for (int i = 0; i < 3000 && app.hud->errors.empty(); ++i)
        Hear(0), app.Step(), std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(app.hud->errors, std::vector{502}) << "after three attempts";
    EXPECT_TRUE(app.hud->isSpinning);

    app.backend.Start();
    const std::string back = Hear(16);
    EXPECT_TRUE(back.starts_with("welcome:") && back.ends_with("pong:7 ")) << back;
    EXPECT_FALSE(app.hud->isSpinning);
}

TEST_F(WebsocketTest, AfterARestartOfTheServerPushesComeAgainUnnoticed) {
    LogIn("noor", "kikker");
    const std::string welcome = Hear();
    app.backend.Stop();
    for (int i = 0; i < 300; ++i) app.Step(), std::this_thread::sleep_for(std::chrono::milliseconds(1));
    app.backend.Start();
    EXPECT_EQ(Hear(welcome.size()), welcome);
    app.backend.Push(welcome.substr(8, welcome.size() - 9), {{"type", "OrvantaHome"}});
    EXPECT_EQ(Hear(), "home:OrvantaHome ");
    EXPECT_TRUE(app.hud->errors.empty());
    EXPECT_FALSE(app.hud->isSpinning);
}

TEST_F(WebsocketTest, WhoNoLongerNeedsTheSocketNoLongerWaitsForIt) {
    LogIn("noor", "kikker");
    Hear();
    const Ref<IWebsocketManager> sockets = app.graph.Get<IWebsocketManager>();
    sockets->SetConnectionRequired(true);
    app.backend.Stop();
    for (int i = 0; i < 1000 && !app.hud->isSpinning; ++i)
        Hear(0), app.Step(), std::this_thread::sleep_for(std::chrono::milliseconds(1));
    ASSERT_TRUE(app.hud->isSpinning);
    sockets->SetConnectionRequired(false);
    EXPECT_FALSE(app.hud->isSpinning);
}

TEST_F(WebsocketTest, ARefusedTokenIsRenewed) {
    app.LogIn();
    user->token = Make<OAuth2Token>("old", "", Moment());
    app.bus->Publish("model://current/user/changed", user);
    EXPECT_TRUE(Hear().starts_with("welcome:"));
}

TEST_F(WebsocketTest, WhoeverGivesUpOnTheRenewalIsConnectedWhenAnotherRequestRenewsIt) {
    app.LogIn();
    user->token = Make<OAuth2Token>("old", "", Moment());
    app.network->gone = true;
    app.bus->Publish("model://current/user/changed", user);
    for (int i = 0; i < 3000 && app.hud->errors.empty(); ++i)
        app.Step(), std::this_thread::sleep_for(std::chrono::milliseconds(1));
    ASSERT_EQ(app.hud->errors, std::vector{0});
    app.hud->Abort();
    app.network->gone = false;
    app.Step(60);
    EXPECT_EQ(ear->Take(), "");
    app.graph.Get<IApiService>()->GET("/v3/init", [](Json&) {}, nullptr);
    EXPECT_TRUE(Hear().starts_with("welcome:"));
}

TEST_F(WebsocketTest, PausingHangsUpAndResumingDialsAgain) {
    LogIn("noor", "kikker");
    const std::string welcome = Hear();
    app.stage.PauseApp(true);
    app.stage.PauseApp(true);  // once more changes nothing
    app.Step(300);
    EXPECT_EQ(ear->Take(), "");
    app.stage.PauseApp(false);
    EXPECT_EQ(Hear(), welcome);
}

TEST_F(WebsocketTest, BattlesAreHeardOfOnceTheyHaveBegun) {
    const Ref<WebSocketRouter> router = app.graph.Get<WebSocketRouter>();
    const std::pair<const char*, const char*> story[] = {
        {R"({"msg": {"type": "LiveBattlePlayer_Join", "id": "a"}, "ack": 17})", ""},
        {R"({"msg": {"type": "LiveBattleRoom", "node_id": "/room/4"}})", ""},
        {R"({"msg": "{\"type\": \"LiveBattlePlayer_Join\", \"id\": \"a\"}"})", "join:a "},
        {R"({"msg": {"type": "LiveBattleRoom_ShowQuestion"}})", ""},
        {R"({"msg": {"type": "LiveBattleRoom_StartClient"}})", ""},
        {R"({"msg": {"type": "LiveBattleRoom_ShowQuestion"}})", "question "},
        {R"({"msg": {"type": "LiveBattlePlayer_Leave", "id": 5}})", "leave:5 "},
        {R"({"msg": {"type": "LiveBattlePlayer_Leave"}})", ""},
        {R"({"msg": {"type": "Message_OfAnotherKind"}})", "inbox:Message_OfAnotherKind "},
        {R"({"msg": 5, "ack": 3})", ""},
        {"nonsense", ""},
    };
    for (const auto& [text, heard] : story) {
        router->OnMessage(text);
        EXPECT_EQ(ear->Take(), heard) << text;
    }
    EXPECT_TRUE(ear->sent.starts_with(R"({"action": "ack", "msg": "17"}{"action": "ack", "msg": ""})")) << ear->sent;
    EXPECT_EQ(router->RoomNodeId(), "/room/4");
    router->OnDisconnect();
    router->OnMessage(R"({"msg": {"type": "LiveBattlePlayer_Join", "id": "a"}})");
    EXPECT_EQ(ear->Take(), "");
}

}  // namespace
}  // namespace Kelmo
