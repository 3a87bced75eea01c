// A scene of testers, with the real local server as its test server. `./tester` and the tests run it alike.
//
//     TesterApp app({.name = "widgets"}, AllTesters());
//     EXPECT_EQ(app.RunAll(), "");
#pragma once

#include "testing/online_app.h"
#include "tools/harness/tester_table.h"

namespace Kelmo::TDD {

struct TesterRun {
    std::string name;  // of a table, or of one tester
    bool isManual = false;
    bool acceptsLooks = false;  // photographs become the references
    bool isTablet = false;
    std::filesystem::path project = SOURCE_FOLDER;  // with the folder "data"
};

class TesterApp : public StageTester {
    const LeakCheck leakCheck;

public:
    TesterApp(const TesterRun&, const std::vector<TesterTable>&);  // throws when none has that name
    ~TesterApp() override;

    // Until the last case has ended. Returns what the test server knows to have failed, a line each.
    std::string RunAll();

    Outside outside;
    Stage stage;
    const Ref<TestNetwork> network = Make<TestNetwork>(stage.clock);
    std::vector<Json> messages;  // that the link has sent
    std::function<void(const std::string& tester, const std::string& testCase)> whenCaseEnds = nullptr;

private:
    void StartServer(const TesterRun&);
    void SetUpPlatform(const TesterRun&);
    void SetUpPhotographs();
    Json Report();

    const Ref<RefTarget> listener = Make<RefTarget>();
};

}  // namespace Kelmo::TDD
