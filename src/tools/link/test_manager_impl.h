// Runs the cases of one suite, one after the other or stepped by hand, and tells the test server of all that happens.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "core/config/url_configuration.h"
#include "engine/text/text.h"
#include "engine/websocket/websocket.h"
#include "tools/link/test_manager.h"

#include <deque>

namespace Kelmo::TDD {

class ITestManager_Impl : public BehaviourV2, public ITestManager, public ITestSuiteRunner {
    DESCRIBED

public:
    static constexpr float mostSecondsForACase = 60;  // of an automatic run; then it fails, and the next one begins

    bool CreateScreenshot() const override { return createScreenshots; }
    bool OverrideScreenshots() const override { return overrideScreenshots; }
    float ScreenshotAcceptance() const override { return screenshotAcceptance; }

    void Clear() override;
    bool HasTestCases() const override { return !testCases.empty(); }
    void CreateTestCase(std::string name, std::function<void()> run, int timeout, std::string delay,
                        int screenshot) override;
    void TestCaseEnded() override;
    void Send(const Json& msg) override;

    void WhenNextClicked();
    void WhenPreviousClicked();

    static inline Event<const Json&> said;  // each message, for a host in the same process

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnDestroyed() override;

    void Connect();
    void Report(const ConsoleLine&);
    void ShowCurrent();
    void UpdateStatus();
    Routine GoOn();
    Routine GiveUpOn(std::string name);
    void StopWatching();

    Ref<ITestManager> provideTestManager() { return Ref<ITestManager_Impl>(*this); }
    Ref<ITestSuiteRunner> provideTestSuiteRunner() { return Ref<ITestManager_Impl>(*this); }

    Ref<IConfiguration> config;
    Ref<KelmoURLConfiguration> urlConfiguration;
    bool manualRun = false, createScreenshots = false, overrideScreenshots = false;
    float screenshotAcceptance = 1;
    Ref<Node> container, nextButton, previousButton;
    Ref<Text> title;

    Ref<WebSocket> webSocket;            // null without a test server
    std::deque<std::string> tempQueue;  // until it is open
    std::vector<TestCase> testCases;
    std::size_t currentIndex = 0;  // stays 0 in an automatic run, which takes ended cases off the list
    Ref<RoutineJob> watchdog;
};

}  // namespace Kelmo::TDD
