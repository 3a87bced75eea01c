#include "testing/tester_app.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {
namespace {

std::vector<std::string> Titles() {
    std::vector<std::string> titles;
    for (const TesterTable& table : AllTesters()) titles.push_back(table.title);
    return titles;
}

class Testers : public testing::TestWithParam<std::string> {};

TEST_P(Testers, RunWithoutAnErrorAndLookAsBefore) {
    TesterApp app({.name = GetParam()}, AllTesters());
    EXPECT_EQ(app.RunAll(), "") << "TestingScreenshots shows a look that has changed; ./tester --accept takes it over";
}

INSTANTIATE_TEST_SUITE_P(Suite, Testers, testing::ValuesIn(Titles()), [](const auto& info) { return info.param; });

}  // namespace
}  // namespace Kelmo::TDD
