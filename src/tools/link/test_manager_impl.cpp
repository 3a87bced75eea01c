#include "tools/link/test_manager_impl.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::TDD {

DESCRIBE(ITestManager_Impl,
    singletonModule(),
    inject<&T::config, &T::urlConfiguration>(),
    inject<&T::manualRun>("ManualRun"),
    inject<&T::createScreenshots>("CreateScreenshots"),
    inject<&T::overrideScreenshots>("OverrideScreenshots"),
    inject<&T::screenshotAcceptance>("ScreenshotAcceptance"),
    child<&T::container>(), child<&T::nextButton>(), child<&T::previousButton>(), child<&T::title>(),
    action<&T::WhenNextClicked, &T::WhenPreviousClicked>(),
    providesSingleton<&T::provideTestManager>(),
    providesSingleton<&T::provideTestSuiteRunner>())

void ITestManager_Impl::AfterAwake() {
    if (!config->WS_TestServerUrl().empty()) Connect();
    container->SetActive(manualRun);
    UpdateStatus();
    graph->RegisterModule(*this);
    Console::written.Add(*this, [this](const ConsoleLine& line) { Report(line); });
}

void ITestManager_Impl::OnUpdate(float) {
    if (webSocket) webSocket->Deliver();
    const Engine::Keyboard& keys = node->stage.keyboard;
    if (nextButton->IsActive() && keys.WentDown(Key::Right)) WhenNextClicked();
    if (previousButton->IsActive() && keys.WentDown(Key::Left)) WhenPreviousClicked();
}

void ITestManager_Impl::OnDestroyed() {
    constexpr int normalClosure = 1000;
    if (webSocket) webSocket->Close(normalClosure, "");
}

// ---- The test server

void ITestManager_Impl::Connect() {
    webSocket = Make<WebSocket>(WebSocket::Options{.url = config->WS_TestServerUrl() + urlConfiguration->testManager});
    webSocket->opened.Add(*this, [this] {
        logger->Debug("WebSocketClient | OnOpen");
        for (std::string& text : std::exchange(tempQueue, {})) webSocket->Send(std::move(text));
    });
    webSocket->closed.Add(*this, [this](int code, const std::string& reason) {
        logger->Debug("WebSocketClient | OnClose | Code:{0}, Reason:{1}", code, reason);
    });
    webSocket->failed.Add(*this, [this](const std::string& error) {
        logger->Debug("WebSocketClient | OnError = {0}", error);
    });
    webSocket->received.Add(*this, [this](const std::string& text) {
        logger->Debug("WebSocketClient | OnMessage = {0}", text);
    });
    webSocket->Connect();
}

void ITestManager_Impl::Send(const Json& msg) {
    std::string text = msg.dump(2, ' ', false, Json::error_handler_t::replace);
    logger->Debug("---{0}", text);
    // The socket is open a moment before it says so: nothing may overtake what still waits.
    if (webSocket && webSocket->GetState() == WebSocket::State::Open && tempQueue.empty())
        webSocket->Send(std::move(text));
    else
        tempQueue.push_back(std::move(text));
    said(msg);
}

void ITestManager_Impl::Report(const ConsoleLine& line) {
    if (line.kind != ConsoleKind::Error && line.kind != ConsoleKind::Exception) return;
    Send({{"type", MessageTypes::TestCase_Exception},
          {"condition", line.text},
          {"stack_trace", line.origin},
          {"log_type", NameOf(line.kind)}});
}

// ---- The cases

void ITestManager_Impl::Clear() {
    StopWatching();
    testCases.clear();
    currentIndex = 0;
    UpdateStatus();
}

void ITestManager_Impl::CreateTestCase(std::string name, std::function<void()> run, int timeout, std::string delay,
                                       int screenshot) {
    testCases.emplace_back(*this, std::move(name), std::move(run), timeout, std::move(delay), screenshot);
    testCases.size() == 1 ? ShowCurrent() : UpdateStatus();
}

void ITestManager_Impl::WhenNextClicked() {
    ++currentIndex;
    ShowCurrent();
}

void ITestManager_Impl::WhenPreviousClicked() {
    --currentIndex;
    ShowCurrent();
}

void ITestManager_Impl::ShowCurrent() {
    const TestCase current = testCases.at(currentIndex);  // a copy, since it may add others
    title->text = current.name;
    Send({{"type", MessageTypes::TestCase_Selected}, {"name", current.name}});
    UpdateStatus();
    if (!manualRun) watchdog = Start(GiveUpOn(current.name));
    current.Run();
}

void ITestManager_Impl::UpdateStatus() {
    previousButton->SetActive(currentIndex > 0);
    nextButton->SetActive(currentIndex + 1 < testCases.size());
}

void ITestManager_Impl::TestCaseEnded() {
    Send({{"type", MessageTypes::TestCase_Ended}});
    if (manualRun) return;
    StopWatching();
    Start(GoOn());
}

Routine ITestManager_Impl::GoOn() {
    co_await NextFrame();
    if (!testCases.empty()) testCases.erase(testCases.begin());
    if (testCases.empty()) {
        End();
        co_return;
    }
    co_await NextFrame();
    if (!testCases.empty()) ShowCurrent();
}

Routine ITestManager_Impl::GiveUpOn(std::string name) {
    co_await RealSeconds(mostSecondsForACase);
    watchdog = nullptr;
    logger->Error("The case \"{0}\" has not ended within {1} seconds", name, mostSecondsForACase);
    TestCaseEnded();
}

void ITestManager_Impl::StopWatching() {
    if (const Ref<RoutineJob> running = std::exchange(watchdog, nullptr)) running->Stop();
}

}  // namespace Kelmo::TDD
