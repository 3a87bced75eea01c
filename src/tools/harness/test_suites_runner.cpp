#include "tools/harness/test_suites_runner.h"

#include "engine/scene/setting.h"
#include "tools/controls/tool_control.h"

namespace Kelmo::TDD {

DESCRIBE(TestSuitesRunner,
    inject<&T::manualRun>("ManualRun"),
    inject<&T::testSuiteRunner, &T::testManager>(),
    child<&T::container>(), child<&T::nextButton>(), child<&T::previousButton>(), child<&T::title>(),
    action<&T::WhenNextClicked, &T::WhenPreviousClicked>())

void TestSuitesRunner::AfterAwake() {
    title->text.clear();
    if (AutoRun()) {
        testSuiteRunner->End.Add(*this, [this] { WhenNextClicked(); });
        container->SetActive(false);
    }
    UpdateStatus();
}

void TestSuitesRunner::OnUpdate(float) {
    if (nextButton->IsActive() && WasTyped(node->stage, "d")) WhenNextClicked();
    if (previousButton->IsActive() && WasTyped(node->stage, "a")) WhenPreviousClicked();
}

void TestSuitesRunner::AddSuite(Ref<ITestSuite> suite) {
    testManager->Send({{"type", MessageTypes::TestSuite_Added}, {"name", suite->name()}});
    testSuites.push_back(std::move(suite));
}

void TestSuitesRunner::Run() {
    testManager->Send({{"type", MessageTypes::TestSuite_Count}, {"count", testSuites.size()}});
    ShowCurrent();
}

void TestSuitesRunner::WhenNextClicked() {
    ++currentIndex;
    ShowCurrent();
}

void TestSuitesRunner::WhenPreviousClicked() {
    --currentIndex;
    ShowCurrent();
}

void TestSuitesRunner::ShowCurrent() {
    UpdateStatus();
    if (!IsValidIndex()) return testManager->Send({{"type", MessageTypes::TestSuite_AllDone}});
    ITestSuite& suite = *testSuites[currentIndex];
    logger->Info("----------------------------> Running Test Suite: {0}", suite.name());
    title->text = suite.name();
    testManager->Send({{"type", MessageTypes::TestSuite_Selected}, {"name", suite.name()}});
    suite.Run();
}

void TestSuitesRunner::UpdateStatus() {
    const bool hasPrevious = currentIndex > 0, hasNext = currentIndex + 1 < testSuites.size();
    previousButton->SetActive(hasPrevious);
    nextButton->SetActive(hasNext);
    nextButton->Parent()->SetActive(hasPrevious || hasNext);
}

}  // namespace Kelmo::TDD
