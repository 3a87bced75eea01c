#include "net/logging/remote_log.h"
#include "core/thrown.h"
#include "engine/time/moment.h"

namespace Kelmo {

DESCRIBE(RemoteLoggingConfig, extends<LoggingConfig>())
DESCRIBE(LoggingWebSocketClient, inject<&T::config, &T::urlConfiguration, &T::device>())

void RemoteLoggingConfig::OnCreated() {
    const Ref<IConfiguration> config = ObjectGraph::main->Get<IConfiguration>();
    if (!config->RemoteLoggingEnabled() || config->WS_TestServerUrl().empty()) return;
    LoggingConfig::OnCreated();
    node->Add<LoggingWebSocketClient>();
}

// ---- what is logged ----

static std::string LineOf(std::string_view name, LogLevel level, std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        if (letter == '\n' || letter == '\r') continue;
        if (letter == '"') escaped += '\\';
        escaped += letter;
    }
    const std::string time = FormatLocal(Now(), "%m/%d/%Y %I:%M:%S.%f") + "0";  // the server expects four digits
    return FormatText(R"({{"datetime": "{0}", "name": "{1}", "level":"{2}", "msg":"{3}", "type":"log-message"}})", time,
                      name, level, escaped);
}

class RemoteLogHandler : public AbstractHandler {
public:
    explicit RemoteLogHandler(LoggingWebSocketClient& client) : remoteLoggingClient(client) {}
    void Log(std::string_view name, LogLevel level, std::string_view text) override {
        remoteLoggingClient.Log(LineOf(name, level, text));
    }

private:
    LoggingWebSocketClient& remoteLoggingClient;
};

void LoggingWebSocketClient::AfterAwake() {
    auto created = std::make_unique<RemoteLogHandler>(*this);
    handler = created.get();
    SmartLogManager::Main().Add(std::move(created));
    Console::written.Add(*this, [this](const Engine::ConsoleLine& line) {
        if (line.kind == Engine::ConsoleKind::Exception || WasThrown(line))
            Log(LineOf(line.origin, LogLevel::Exception, line.text));
    });
    Initialize(config->WS_TestServerUrl());
}

void LoggingWebSocketClient::OnDestroyed() {
    if (handler) SmartLogManager::Main().Remove(*handler);
}

void LoggingWebSocketClient::Log(const std::string& line) {
    if (!node->IsActive()) return;
    if (hasGreeted && webSocket->GetState() == WebSocket::State::Open)
        webSocket->Send(line);
    else
        unsentLogs.push_back(line);
}

// ---- the connection ----

static constexpr float DEFAULT_LIFE_CHECK_INTERVAL = 2;

void LoggingWebSocketClient::Initialize(const std::string& wssLoggingUrl) {
    const std::string url = wssLoggingUrl + urlConfiguration->logging;
    const auto note = [this](const std::string& text) { logger->Info("Control: {0}", text); };
    webSocket = Make<WebSocket>(WebSocket::Options{.url = url});
    webSocket->opened.Add(*this, [this, note, url] {
        OnOpened();
        note("Socket connection opened: " + url);
    });
    webSocket->closed.Add(*this, [this, note](int code, const std::string& reason) {
        hasGreeted = false;
        note(FormatText("Socket connection closed: {0}:{1}", code, reason));
    });
    webSocket->failed.Add(*this, [note](const std::string& error) { note("Socket error: " + error); });
    webSocket->received.Add(*this, note);
    webSocket->Connect();
}

void LoggingWebSocketClient::OnDisabled() {
    unsentLogs.clear();
    hasGreeted = false;
    webSocket->Close(1000, "Client closed connection");
}

void LoggingWebSocketClient::OnUpdate(float) {
    if (webSocket) webSocket->Deliver();
}

void LoggingWebSocketClient::OnOpened() {
    webSocket->Send(FormatText(R"({{"user_agent": "{0}", "type": "user-agent"}})", config->UserAgent()));
    hasGreeted = true;
    for (const std::string& line : std::exchange(unsentLogs, {})) Log(line);
}

Routine LoggingWebSocketClient::LifeCheck() {
    Engine::Reachability before = device->Network();
    for (;;) {
        const Engine::Reachability now = device->Network();
        Check(std::exchange(before, now), now);
        co_await Seconds(DEFAULT_LIFE_CHECK_INTERVAL);
    }
}

void LoggingWebSocketClient::Check(Engine::Reachability before, Engine::Reachability now) {
    if (before != now && webSocket->GetState() == WebSocket::State::Open) {
        logger->Debug("CloseByChoice");
        webSocket->Close(1006, "Internet reachability problem.");
    } else if (webSocket->GetState() == WebSocket::State::Closed && now != Engine::Reachability::None) {
        logger->Debug("ConnectByChoice");
        webSocket->Connect();
    }
}

}  // namespace Kelmo
