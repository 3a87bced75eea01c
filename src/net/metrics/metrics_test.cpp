#include "engine/device/desktop.h"
#include "engine/files/files.h"
#include "engine/objects/json.h"
#include "net/metrics/metric_manager_impl.h"
#include "net/metrics/request_metrics.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct MetricsTest : testing::Test {
    MetricsTest() { SetTimeSource([this] { return now; }); }
    ~MetricsTest() override { SetTimeSource(nullptr); }

    std::vector<Json> Lines(const std::string& file) const {
        std::vector<Json> lines;
        std::istringstream in(ReadFile(metrics->MetricsDataPath() + "/" + file).value_or(""));
        for (std::string line; std::getline(in, line);) lines.push_back(Json::parse(line));
        return lines;
    }

    const TempFolder folder;
    const Ref<Device> device = MakeDesktop({.dataFolder = folder.path});
    Moment now = std::chrono::sys_days(std::chrono::year(2024) / 3 / 4);
    const Ref<IMetricManager_Impl> metrics = Make<IMetricManager_Impl>("MyIRAFVE", *device);
};

TEST_F(MetricsTest, LinesWaitForAFileAndAreWrittenInOrder) {
    metrics->LogEvent({{"event_name", "user-logged-in"}, {"t", "mine"}, {"user_id", "7"}});
    EXPECT_FALSE(metrics->Flush());
    metrics->ApplicationPaused();
    const auto lines = Lines("network_metric-MyIRAFVE-20240304000000.log");
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0]["event_name"], "app-bootstrap");
    EXPECT_EQ(lines[1].begin().key(), "event_name");
    EXPECT_EQ(lines[1]["t"], FormatLocal(now, "%Y-%m-%d %H:%M:%S,%f"));

    metrics->Init("../7", true);
    for (int i = 0; i < 75; ++i) metrics->LogEvent({});
    EXPECT_FALSE(metrics->Flush());
    metrics->LogEvent({});
    EXPECT_TRUE(metrics->Flush());
    EXPECT_EQ(Lines("network_metric-.._7-20240304000000.log").size(), 76u);
    metrics->Cleanup();
    EXPECT_FALSE(metrics->Flush());
}

TEST_F(MetricsTest, AFullDiskLosesNoLine) {
    const std::string file = "network_metric-7-20240304000000.log";
    std::filesystem::create_symlink("/dev/full", metrics->MetricsDataPath() + "/" + file);
    metrics->Init("7", true);
    metrics->LogEvent({{"event_name", "first"}});
    EXPECT_FALSE(metrics->Flush());
    std::filesystem::remove(metrics->MetricsDataPath() + "/" + file);
    metrics->Init("7", true);
    metrics->LogEvent({{"event_name", "second"}});
    metrics->Flush();
    ASSERT_EQ(Lines(file).size(), 3u);
    EXPECT_EQ(Lines(file)[1]["event_name"], "first");
}

TEST_F(MetricsTest, ARequestHasOneLineWithItsTimeUntilThePause) {
    metrics->Init("6", true);
    metrics->Flush();
    metrics->Init("7", true);
    const auto metric = metrics->CreateNetworkMetric("GET", "https://api.example/v3/home?q=\"1\"#top", 1);
    now += std::chrono::milliseconds(120);
    metrics->ApplicationPaused();
    now += std::chrono::hours(1);
    metric->SetServerTiming("db;desc=\"x\"");
    metric->Response(200, 512, 80);
    metric->Response(0, 0);
    metrics->Flush();
    const std::string time = FormatLocal(now - std::chrono::hours(1), "%Y-%m-%d %H:%M:%S,%f");
    EXPECT_EQ(ReadFile(metrics->MetricsDataPath() + "/network_metric-7-20240304000000.log"),
              "{\"t\": \"" + time +
                  R"(", "u": "GET /v3/home?q=\"1\"", "try": 1, "id": 1, "h": 200, "rt": 120, "s": 512, )"
                  R"("ns_rt": 80, "st": "db;desc=\"x\""})"
                  "\n");
}

TEST_F(MetricsTest, ErrorsReachTheReporterAlsoWhenItComesLateOrNothingIsCollected) {
    std::vector<std::string> reported;
    Console::Write({ConsoleKind::Exception, "lost", "in Home\nin Tile"});
    Console::Write({ConsoleKind::Warning, "slow"});
    metrics->RegisterOnException([&](const std::string&, const std::string& error) { reported.push_back(error); });
    metrics->ApplicationPaused();
    metrics->Init("7", false);
    Console::Write({ConsoleKind::Error, "again"});
    EXPECT_EQ(reported, (std::vector<std::string>{"lost\nin Home\nin Tile", "again\n"}));
    const auto lines = Lines("network_metric-MyIRAFVE-20240304000000.log");
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[1]["m"], "lost\\nin Home\\nin Tile") << "one line, also for those who do not read JSON";
}

TEST_F(MetricsTest, CountersAreSharedByName) {
    RequestMetrics json("json", *metrics);
    json.Request();
    json.Request();
    json.Response(302);
    json.Response(503);
    json.Success();
    EXPECT_EQ(metrics->CreateCountMetric("count://network-requests/json/completed").Count, 2);
    EXPECT_EQ(metrics->CreateCountMetric("count://network-requests/json/5xx").Count, 1);
    EXPECT_EQ(metrics->CreateDeltaMetric("delta://network-requests/json/in-progress").Count, 0);
    EXPECT_EQ(metrics->CreateDeltaMetric("delta://network-requests/json/in-progress-success").Count, 1);
    EXPECT_THROW(metrics->CreateDeltaMetric("count://network-requests/json/completed"), std::invalid_argument);
}

}  // namespace
}  // namespace Kelmo
