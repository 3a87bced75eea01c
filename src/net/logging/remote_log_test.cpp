#include "core/config/kelmo_configuration.h"
#include "engine/device/desktop.h"
#include "engine/files/files.h"
#include "net/logging/remote_log.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <gtest/gtest.h>

#include <thread>

namespace Kelmo {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;

// Keeps what its only client says, until that hangs up.
class TestServer {
public:
    TestServer() : thread([this] { Listen(); }) {}
    ~TestServer() { thread.join(); }

    std::string Url() const { return "ws://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()); }
    std::vector<std::string> Heard() {
        const std::scoped_lock lock(mutex);
        return heard;
    }

private:
    void Listen() try {
        beast::websocket::stream<beast::tcp_stream> client(beast::tcp_stream(acceptor.accept()));
        client.accept();
        for (;;) {
            beast::flat_buffer buffer;
            client.read(buffer);
            const std::scoped_lock lock(mutex);
            heard.push_back(beast::buffers_to_string(buffer.data()));
        }
    } catch (const beast::system_error&) {  // it has gone
    }

    asio::io_context loop;
    asio::ip::tcp::acceptor acceptor{loop, {asio::ip::make_address("127.0.0.1"), 0}};
    std::mutex mutex;
    std::vector<std::string> heard;
    std::thread thread;
};

TEST(RemoteLogTest, TestersSeeWhatIsLoggedFromTheStart) {
    TestServer server;
    const Engine::TempFolder folder;
    TestApp app;
    const Json servers = {{"IS_STAGING", true}, {"REMOTE_LOGGING_ENABLED", true}, {"TEST_SERVER_URL", server.Url()}};
    Engine::WriteFile(folder.path + "/LocaleConfigurationOverride.json", ToText(servers));
    const auto resources = Make<Engine::Resources>();
    resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    resources->AddFolder(folder.path);
    app.graph.Provide(resources);
    app.graph.Provide(Engine::MakeDesktop({.dataFolder = folder.path, .needsNoNetwork = true}));
    const Ref<KelmoConfiguration> config = app.graph.Get<KelmoConfiguration>();
    app.graph.Provide<IConfiguration>(config);

    const Ref<Node> module = app.Open("remote_log_module");
    SmartLogger("Kelmo.Test").Debug("not for testers");
    SmartLogger("Kelmo.Test").Info("He said \"hi\"\nand left");
    const std::string line =
        "{\"datetime\": \"03/04/2024 09:00:00.0170\", \"name\": \"Kelmo.Test\", \"level\":\"Info\", "
        "\"msg\":\"He said \\\"hi\\\"and left\", \"type\":\"log-message\"}";
    const auto hasHeard = [&] { return std::ranges::count(server.Heard(), line) > 0; };
    for (int i = 0; i < 3000 && !hasHeard(); ++i) {
        app.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(hasHeard());
    Engine::Attempt("a callback", [] { throw std::runtime_error("oops"); });
    EXPECT_EQ(app.TakeErrors(), "oops\n");
    const auto hasHeardOops = [&] {
        const auto tells = [](const std::string& line) { return line.find("oops") != line.npos; };
        return std::ranges::any_of(server.Heard(), tells);
    };
    for (int i = 0; i < 3000 && !hasHeardOops(); ++i) {
        app.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(hasHeardOops()) << "also what nobody has logged";
    EXPECT_EQ(server.Heard()[0], "{\"user_agent\": \"" + config->UserAgent() + "\", \"type\": \"user-agent\"}");
    for (const std::string& heard : server.Heard()) EXPECT_EQ(heard.find("not for testers"), heard.npos);
    module->DestroyNow();
    SmartLogManager::Main().Log("Kelmo.Test", LogLevel::Info, "nobody listens any more");
}

}  // namespace
}  // namespace Kelmo
