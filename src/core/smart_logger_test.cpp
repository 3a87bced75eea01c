#include "core/smart_logger.h"
#include "engine/objects/console.h"
#include "engine/time/moment.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Recorder : public AbstractHandler {
public:
    explicit Recorder(std::string& lines) : lines(lines) {}

private:
    void Log(std::string_view name, LogLevel level, std::string_view text) override {
        lines += FormatText("{0} {1} {2}; ", name, level, text.size() > 100 ? std::to_string(text.size()) : text);
    }
    std::string& lines;
};

class Logging : public testing::Test {
protected:
    Logging() { manager.Add(std::make_unique<Recorder>(lines)); }

    // What a new logger of this name writes when it says one line at each level.
    std::string LevelsOf(std::string_view name) {
        SmartLogger logger(name, manager);
        lines.clear();
        logger.Debug("-");
        logger.Info("-");
        logger.Warning("-");
        logger.Error("-");
        return std::to_string(std::ranges::count(lines, ';'));
    }

    std::string lines;
    SmartLogManager manager;
};

TEST_F(Logging, FollowsTheLevelOfTheNearestName) {
    EXPECT_EQ(LevelsOf("Early.Bird"), "1") << "errors only, until told otherwise";
    manager.Configure("Early.Worm", LogLevel::Debug);
    manager.Configure("Early", LogLevel::Info);
    manager.Configure("", LogLevel::Warning);
    manager.Configure("Kelmo.Core", LogLevel::Error);
    manager.Configured();
    const std::pair<const char*, const char*> cases[] = {
        {"Early.Bird", "3"}, {"Early.Worm.Tail", "4"}, {"Early", "3"}, {"Other", "2"},
        {"Kelmo.Core.ZeroQ.Bus", "1"}, {"Kelmo.App", "2"}, {"Kelmo", "2"}, {"", "2"}, {"Kelmo..Core", "2"}};
    for (const auto& [name, levels] : cases) EXPECT_EQ(LevelsOf(name), levels) << name;
}

TEST_F(Logging, KeepsTheLastFiveMessagesWhateverTheLevel) {
    SmartLogger logger("a", manager);
    for (int i = 1; i <= 4; ++i) logger.Debug("step {0}", i);
    logger.Debug(true);
    logger.Debug(0.5f);
    logger.Info("{\"json\": {0}}");
    EXPECT_EQ(logger.GetLastMessages(), "Debug: step 3\nDebug: step 4\nDebug: True\nDebug: 0.5\n"
                                        "Info: {\"json\": {0}}\n");
    EXPECT_EQ(lines, "");
}

TEST_F(Logging, SplitsLongMessages) {
    SmartLogger("a", manager).Error(std::string(25000, 'x'));
    EXPECT_EQ(lines, "a Error 10000; a Error 10000; a Error 5000; ");
}

TEST_F(Logging, IsConfiguredInATemplate) {
    TestApp app;
    app.templates.Add("levels", "levels:\n    LoggingConfig configs=root:Error,Logging.Test:Info");
    app.Open("levels");
    EXPECT_EQ(SmartLogManager::Main().GetLogger("Logging.Test.Loud").level, LogLevel::Info);
    app.templates.Add("levels", "levels:\n    LoggingConfig configs=root");
    app.Open("levels");
    EXPECT_EQ(app.TakeErrors(), "levels.ui:2: \"root\" is not a name:Level\n");
}

struct Context : RefTarget, ILogMeta {
    std::string GetContext() const override { return "nl-NL"; }
    void SetUserId(const std::string&) override {}
};

TEST_F(Logging, WritesToTheConsole) {
    using namespace std::chrono;
    const Ref<Context> context = Make<Context>();
    std::vector<std::string> seen;
    Console::written.Add(*context, [&](const ConsoleLine& line) { seen.emplace_back(line.text); });
    SetTimeSource([] { return sys_days(2024y / March / 4) + 13h + 5min + 9042ms; });
    manager.Configure("", LogLevel::Info);
    SmartLogger logger("name", manager);
    manager.Configure("name", LogLevel::Info);
    logger.Info("text");
    logger.Error("first");
    manager.SetLogMeta(context);
    logger.Error("second");
    SetTimeSource(nullptr);
    EXPECT_EQ(seen, (std::vector<std::string>{"| " + FormatLocal(sys_days(2024y / March / 4) + 13h, "%I") +
                                                  ":05:09,042 | name |  Info | text",
                                              "|  | name | first", "| nl-NL | name | second"}));
}

}  // namespace
}  // namespace Kelmo
