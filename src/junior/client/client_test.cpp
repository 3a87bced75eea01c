/*
 * Runs the client services against a test backend: retries of a request, the history of replies,
 * tokens and events, and the queue of errors with its file. Most tests fetch a token, prepare
 * answers for a path, let the app's clock run and then look at what was sent. The queue tests also
 * count the lines of the file, because memory and file have to agree after each batch.
 */
#include "engine/files/files.h"
#include "junior/client/error_manager.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/test_services.h"
#include "net/metrics/debug_information.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

struct JuniorClientTest : testing::Test {
    // The manager reads its file as it is created, so a test that wants to find errors from before
    // has to write the file first.
    Ref<Node> StartQueue() {
        app.stage.templates.Add("queue", "queue:\n    ErrorManager");
        return app.stage.templates.Instantiate("queue", app.stage.Root());
    }
    // A missing file counts as 0 lines, and so does one that holds nothing but the byte order
    // mark.
    long LinesInQueueFile() { return std::ranges::count(ReadFile(queueFile).value_or(""), '\n'); }

    // Stays the first member: the path and the app below are both built from it.
    Outside outside;
    const std::string queueFile = outside.folder.path + "/jr_error_queue.jsonl";
    ServicesApp app{outside};
};

TEST_F(JuniorClientTest, AGetIsTriedAgainOnlyWhereThatMayHelp) {
    // The waits double from one second. Three replies of 503 cost 1 + 2 + 4 = 7 seconds and the
    // fourth request succeeds; a fourth 503 is final, as there are three retries at most. A single
    // 429 costs one second, and the other statuses are not tried again.
    const struct {
        int status, times;
        std::size_t requests;
        double seconds;
        std::string outcome;
    } cases[] = {{503, 3, 4, 7, "there"}, {503, 4, 4, 7, "HTTP 503"},        {429, 1, 2, 1, "there"},
                 {404, 1, 1, 0, "HTTP 404"}, {500, 1, 1, 0, "HTTP 500"}, {200, 1, 1, 0, "the reply is no JSON"}};
    app.FetchToken();
    for (const auto& [status, times, requests, seconds, expected] : cases) {
        // Each case counts its own requests only.
        app.network->sent.clear();
        app.Answer("/junior/init", status, times, "<html>");
        const double start = app.stage.clock.game;
        std::string outcome;
        app.Use<WebRequestController>().GetJson(
            app.Use<URLConfigController>().GetInitUrl(), [&](const Json&) { outcome = "there"; },
            [&](const std::string& error) { outcome = error; });
        app.Until([&] { return !outcome.empty(); }, 600);
        EXPECT_EQ(outcome, expected) << status;
        EXPECT_EQ(app.SentTo("/init").size(), requests) << status;
        EXPECT_NEAR(app.stage.clock.game - start, seconds, 0.3) << status;
    }
    EXPECT_TRUE(app.HasLogged("Retry 3/3 for " + app.backend.Address() + "/junior/init after 4.0s (code: 503"));
}

TEST_F(JuniorClientTest, TheNetworkHistoryGetsRepliesAndFailuresButNoToken) {
    struct History : INetworkHistoryToolLogger {
        History() { NetworkHistoryToolLogger::Instance = this; }
        ~History() override { NetworkHistoryToolLogger::Instance = nullptr; }
        // Kept by the last part of the path: /games/none is heard as /none.
        void SendJson(const std::string& url, const Json& json) override { heard[url.substr(url.rfind('/'))] = json; }
        Json heard;
    } history;
    // The logger is already listening here, so the check at the end would notice if the token's
    // reply were passed on.
    app.FetchToken();
    IWebRequestController& web = app.Use<WebRequestController>();
    const URLConfigController& urls = app.Use<URLConfigController>();
    web.GetJson(urls.GetInitUrl(), nullptr, nullptr);
    web.GetJson(urls.GetBaseUrl() + "/games/none", nullptr, nullptr);
    app.Until([&] { return history.heard.contains("/init") && history.heard.contains("/none"); }, 60);
    EXPECT_TRUE(history.heard["/init"].contains("home_world_href"));
    EXPECT_EQ(history.heard["/none"], "HTTP 404");
    EXPECT_FALSE(history.heard.contains("/token"));
}

TEST_F(JuniorClientTest, TheFirstTokenOpensTheEditionOnceAndEventsAreNotRepeated) {
    app.FetchToken();
    app.Use<UserManagerApiController>().FetchUser();
    app.Step(5);
    const std::vector<HttpRequest> asked = app.SentTo("/token");
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_FALSE(asked[0].headers.Find("Authorization"));
    EXPECT_TRUE(asked[1].headers.Find("Authorization") && asked[1].headers.Find("X-Device-Id"));
    EXPECT_FALSE(app.HasLogged("User login failed"));

    // The one 503 makes dug fail. The wait after it leaves time for a repeat, yet the event is in
    // the bodies only once.
    app.Answer("/junior/events", 503, 1);
    app.Use<EventLoggerController>().SendEvent("dug", {{"", 1}, {"depth", nullptr}});
    app.Wait(3);
    app.Use<EventLoggerController>().SendEvent("slept", {{"", 1}});
    std::string bodies;
    for (const HttpRequest& event : app.SentTo("/events")) bodies += event.body + "\n";
    EXPECT_EQ(bodies, R"({"event_name":"Opened","product":"kelmo_junior"}
{"event_name":"dug","product":"kelmo_junior","data":{"depth":null}}
{"event_name":"slept","product":"kelmo_junior"}
)");
    EXPECT_TRUE(app.HasLogged("[EventLogger] Failed to send event 'dug': HTTP 503"));
}

TEST_F(JuniorClientTest, TheNewestErrorsWaitForATokenAndEachArrivesOnce) {
    StartQueue();
    Console::Write({ConsoleKind::Warning, "only a warning"});
    // The queue holds 200, so mishaps 0 to 49 fall out and number 50 is the oldest.
    for (int i = 0; i < 250; ++i) Log().Error("mishap {0}.", i);
    app.Wait(11);
    EXPECT_TRUE(app.SentTo("/errors").empty());
    EXPECT_EQ(LinesInQueueFile(), 200);

    app.FetchToken();
    app.Until([&] { return app.SentTo("/errors").size() == 2; }, 60);
    app.network->Wait(5);
    app.Answer("/junior/errors", 500, 1);
    app.Wait(5);
    EXPECT_EQ(app.SentTo("/errors").size(), 3u) << "the third has failed, and ended the batch";
    // Two have arrived and left the queue, 200 - 2 = 198. The failed one is still at its front.
    EXPECT_EQ(LinesInQueueFile(), 198);

    app.Wait(8);
    const std::vector<HttpRequest> reports = app.SentTo("/errors");
    // The 3 from before and a full batch of 20, which begins with the failed report again. That
    // leaves 198 - 20 = 178.
    ASSERT_EQ(reports.size(), 23u);
    EXPECT_NE(reports[0].body.find("mishap 50."), std::string::npos);
    EXPECT_EQ(reports[3].body, reports[2].body);
    EXPECT_EQ(LinesInQueueFile(), 178);
}

TEST_F(JuniorClientTest, ErrorsOfAnEarlierRunAreSentInSpiteOfADamagedLine) {
    // Of these five lines two can be used. The empty one, the one cut short and the one without a
    // time must not stop those after them.
    WriteFile(queueFile, "\xEF\xBB\xBF"
              R"({"timestampUtc":"then","type":"Exception","message":"one","stackTrace":"here"}

{"timestampUtc":"th
{"message":"without a time"}
{"timestampUtc":"later","type":"Error","message":"two","stackTrace":""}
)");
    StartQueue();
    app.FetchToken();
    // A pause sends at once, without waiting for the interval to pass.
    app.stage.PauseApp(true);
    app.Step(10);
    std::string errors;
    for (const HttpRequest& report : app.SentTo("/errors")) errors += Json::parse(report.body).value("error", "") + "|";
    EXPECT_EQ(errors, "Exception: one\nhere|Error: two|");
    EXPECT_EQ(LinesInQueueFile(), 0);
}

}  // namespace
}  // namespace Kelmo::Junior
