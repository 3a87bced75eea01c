#include "net/api/network_signals.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class PingListener : public Object {
    DESCRIBED
public:
    void OnCode(int code) { heard += std::to_string(code) + " "; }
    void OnStatus(bool there) { heard += there ? "there " : "gone "; }
    void OnSend(const std::string& text) { heard += text + " "; }
    std::string heard;
};
DESCRIBE(PingListener,
    on<&T::OnCode>(NetworkSignals::cmd_PingResponse),
    on<&T::OnStatus>(NetworkSignals::cmd_WssPingStatus),
    on<&T::OnSend>("cmd://websocket/send"))

struct NetworkModuleTest : testing::Test {
    NetworkModuleTest() { app.bus->Register(*listener); }

    OnlineApp app;
    const Ref<PingListener> listener = Make<PingListener>();
};

TEST_F(NetworkModuleTest, APingTellsWhetherAServerAnswers) {
    const std::string url = app.backend.Address() + "/v3/init";
    app.bus->Publish(NetworkSignals::cmd_Ping, url);
    app.Step();
    app.network->delay = 5;
    app.bus->Publish(NetworkSignals::cmd_Ping, url);
    app.Step(4.5f * 60);
    EXPECT_EQ(app.network->sent[1].url, url + "?q=2");
    app.bus->Publish(NetworkSignals::cmd_Ping, url);
    app.bus->Publish(NetworkSignals::cmd_PingAbort);
    app.Step(10 * 60);
    EXPECT_EQ(listener->heard, "200 0 ");
}

TEST_F(NetworkModuleTest, AWebsocketPingCountsOnlyWhenItsOwnAnswerComes) {
    app.bus->Publish(NetworkSignals::cmd_WssPing);
    app.bus->Publish(NetworkSignals::cmd_WssPingResponse, Json{{"id", 0}});
    app.bus->Publish(NetworkSignals::cmd_WssPingResponse, Json{{"id", 0}});
    app.bus->Publish(NetworkSignals::cmd_WssPing);
    EXPECT_EQ(listener->heard, R"({"node_id":"/ping","msg":{"id":0}} there {"node_id":"/ping","msg":{"id":2}} )");
}

TEST_F(NetworkModuleTest, TheLatestWishOfTheServerIsAtHand) {
    const auto wish = Make<NetworkModuleSetting>();
    app.bus->Publish(NetworkModuleSetting::cmd_NetworkModuleSetting, wish);
    EXPECT_EQ(app.stage.Root().Get<NetworkModule>()->setting, wish);
}

}  // namespace
}  // namespace Kelmo
