#include "tools/harness/component_test_runner.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/screen_router.h"
#include "tools/harness/tester_table.h"

namespace Kelmo::TDD {

DESCRIBE(ComponentTestRunner,
    inject<&T::uiTarget>("go://ui-target"),
    inject<&T::overridingTestTemplate>("OverridingTestTemplate"),
    inject<&T::overridingSuiteDataSet, &T::segmentationManager>(),
    property<&T::testSuitesRunnerTemplate, &T::testCasesRunnerTemplate, &T::testSuiteDataSets>())

class ComponentTestRunner::TemplateTestSuite : public ITestSuite {
public:
    TemplateTestSuite(ComponentTestRunner& ctx, std::string testTemplate, SegmentsEnum segment)
        : ctx(ctx), testTemplate(std::move(testTemplate)), segment(segment) {}

    const std::string& name() const override { return testTemplate; }

    void Run() override {
        if (ctx.testInstance) ctx.testInstance->DestroyNow();  // before it could answer what the next one publishes
        if (ctx.segmentationManager->GetCurrentSegmentation() == segment) return ctx.Build(testTemplate);
        ctx.segmentationManager->SwitchSegmentation(segment, [this] { ctx.Build(testTemplate); }, 0);
    }

private:
    ComponentTestRunner& ctx;
    const std::string testTemplate;
    const SegmentsEnum segment;
};

void ComponentTestRunner::OnStarted() {
    CreatePanels();
    if (!overridingTestTemplate.empty())
        AddSuitesOf(overridingTestTemplate);
    else
        for (const auto& dataSet : overridingSuiteDataSet ? DataSets{overridingSuiteDataSet} : testSuiteDataSets)
            AddSuitesOf(*dataSet);
    suitesRunner->Run();
}

void ComponentTestRunner::CreatePanels() {
    mainPanel = uiTarget->AddChild("MainPanel");
    mainPanel->anchors = {{0, 0}, {1, 1}};
    Templates& templates = node->stage.templates;
    templates.Instantiate(testCasesRunnerTemplate, *uiTarget);
    suitesRunner = templates.Instantiate(testSuitesRunnerTemplate, *uiTarget)->Get<TestSuitesRunner>();
}

void ComponentTestRunner::AddSuitesOf(const std::string& testTemplate) {
    AddSuite(testTemplate, SegmentsEnum::default_);
    const TesterRow* const row = FindTester(node->stage, testTemplate);
    if (!row || !row->segmented) return;
    AddSuite(testTemplate, SegmentsEnum::medior);
    AddSuite(testTemplate, SegmentsEnum::senior);
}

void ComponentTestRunner::AddSuitesOf(const TestSuiteDataSet& dataSet) {
    for (const std::string& test : dataSet.tests) {
        const TesterRow* const row = FindTester(node->stage, test);
        if (!row)
            Console::Write(
                {ConsoleKind::Exception, FormatText("Template {0} is missing from {1}", test, dataSet.title)});
        else if (row->enabled)
            AddSuite(test, SegmentsEnum::default_);
    }
}

void ComponentTestRunner::AddSuite(const std::string& testTemplate, SegmentsEnum segment) {
    suitesRunner->AddSuite(Make<TemplateTestSuite>(*this, testTemplate, segment));
}

void ComponentTestRunner::Build(const std::string& testTemplate) {
    if (casesCheck) casesCheck->Stop();
    graph->Get<ITestManager>()->Clear();
    if (const auto screens = uiTarget->GetBelow<ScreenRouter>())
        screens->ClearStack(0);  // that the last one has opened
    testInstance = node->stage.templates.Instantiate(testTemplate, *mainPanel);
    casesCheck = Start(EndIfWithoutCases());
}

// What is only there to be tried by hand has to stand for a second, and must not hold up an automatic run.
Routine ComponentTestRunner::EndIfWithoutCases() {
    co_await Seconds(1);
    const Ref<ComponentTesterV2> tester = testInstance ? testInstance->Get<ComponentTesterV2>() : nullptr;
    const Ref<ITestManager> testManager = graph->Get<ITestManager>();
    if (!testManager->HasTestCases() && !(tester && tester->HasAskedForCases())) testManager->TestCaseEnded();
}

}  // namespace Kelmo::TDD
