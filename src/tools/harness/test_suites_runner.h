// Steps through suites, by itself or by hand, and tells the test server of each step.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "tools/link/test_manager.h"

namespace Kelmo::TDD {

class ITestSuite {
public:
    virtual ~ITestSuite() = default;
    virtual const std::string& name() const = 0;
    virtual void Run() = 0;
};

class TestSuitesRunner : public BehaviourV2 {
    DESCRIBED

public:
    void AddSuite(Ref<ITestSuite>);
    void Run();

    void WhenNextClicked();
    void WhenPreviousClicked();

private:
    void AfterAwake() override;
    void OnUpdate(float) override;

    bool AutoRun() const { return !manualRun; }
    bool IsValidIndex() const { return currentIndex < testSuites.size(); }
    void ShowCurrent();
    void UpdateStatus();

    bool manualRun = false;
    Ref<ITestSuiteRunner> testSuiteRunner;
    Ref<ITestManager> testManager;
    Ref<Node> container, nextButton, previousButton;
    Ref<Text> title;

    std::vector<Ref<ITestSuite>> testSuites;
    std::size_t currentIndex = 0;
};

}  // namespace Kelmo::TDD
