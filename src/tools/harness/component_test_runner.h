// Collects the suites of a test scene, each one tester for one age, and builds them as their turn comes.
#pragma once

#include "tools/harness/test_suites_runner.h"
#include "tools/scene/test_suite_data_set.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::TDD {

class ComponentTestRunner : public BehaviourV2 {
    DESCRIBED

public:
    using DataSets = std::vector<Ref<TestSuiteDataSet>>;

    // Before its first frame.
    void SetTestSuites(DataSets dataSets) { testSuiteDataSets = std::move(dataSets); }
    void SetTestSuiteDataSet(DataSets dataSets) { SetTestSuites(std::move(dataSets)); }

private:
    class TemplateTestSuite;

    void OnStarted() override;
    void CreatePanels();
    void AddSuitesOf(const std::string& testTemplate);
    void AddSuitesOf(const TestSuiteDataSet&);
    void AddSuite(const std::string& testTemplate, SegmentsEnum);
    void Build(const std::string& testTemplate);
    Routine EndIfWithoutCases();

    Ref<Node> uiTarget;
    Ref<TestSuiteDataSet> overridingSuiteDataSet;
    std::string overridingTestTemplate;
    Ref<ISegmentationProvider> segmentationManager;
    std::string testSuitesRunnerTemplate, testCasesRunnerTemplate;
    DataSets testSuiteDataSets;

    Ref<Node> mainPanel, testInstance;
    Ref<TestSuitesRunner> suitesRunner;
    Ref<RoutineJob> casesCheck;
};

}  // namespace Kelmo::TDD
