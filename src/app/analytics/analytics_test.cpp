#include "app/analytics/analytics_service.h"
#include "app/analytics/app_pause_model.h"
#include "app/analytics/attribution_controller.h"
#include "engine/http/url.h"
#include "engine/objects/console.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct AnalyticsTest : testing::Test {
    AnalyticsTest() {
        app.templates.Add("page", "page: anchors=fill");
        for (const std::string name : {"Tabs", "Home"})
            app.graph.Get<NavigationStackV2>()->ShowModal(
                app.OpenText(name + ":\n    ScreenBuilder phoneTemplate=page tabletTemplate=page")
                    ->Get<ScreenBuilder>());
    }

    // The first that goes to this address.
    const HttpRequest& Sent(const std::string& path) {
        const auto isThere = [&](const HttpRequest& sent) { return sent.url.ends_with(path); };
        app.Until([&] { return std::ranges::any_of(app.network->sent, isThere); }, 60 * 60);
        return *std::ranges::find_if(app.network->sent, isThere);
    }

    OnlineApp app;
};

TEST_F(AnalyticsTest, EventsErrorsAndLogsReachTheServer) {
    Console::Write({ConsoleKind::Exception, "an early mistake", "here"});
    const Ref<AnalyticsService> analytics = app.graph.Get<AnalyticsService>();
    analytics->SetUserInfo("7", "student");
    app.bus->Publish("cmd://analytics/log-event", TextMap{{"event_name", "tap"}});
    EXPECT_TRUE(app.network->sent.empty()) << "nobody knows yet where to send it";
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);

    const Json report = Json::parse(Sent("/v3/exceptions").body);
    EXPECT_EQ(report["error"], "an early mistake\nhere");
    EXPECT_EQ(report["screen"], "Tabs/Home");
    EXPECT_EQ(report["user_type"], "student");

    Console::Write({ConsoleKind::Exception, "no connection to " + Sent("/v3/exceptions").url});
    app.bus->Publish("cmd://analytics/log-event", TextMap());
    const Ref<IMetricManager> metrics = app.graph.Get<IMetricManager>();
    metrics->ApplicationPaused();
    metrics->Cleanup();
    analytics->UploadMetrics();
    EXPECT_TRUE(std::filesystem::is_empty(metrics->MetricsDataPath()));
    EXPECT_EQ(app.network->sent.size(), 1u) << "one after the other";

    const std::string event = Sent("/v3/events").body;
    EXPECT_TRUE(event.starts_with("Empty=data&device_id=")) << event;
    EXPECT_TRUE(event.ends_with("&device_type=phone&app_version=Orvanta%204.0.15%2F4283&user_id=7")) << event;
    EXPECT_NE(Sent("/v3/metrics").body.find("app-bootstrap"), std::string::npos);
    for (const HttpRequest& sent : app.network->sent)
        EXPECT_FALSE(sent.url.ends_with("/v3/exceptions") && sent.body.find("no connection to") != sent.body.npos)
            << "a failed report is not reported";
    EXPECT_TRUE(app.hud->errors.empty());
}

TEST_F(AnalyticsTest, AWaitIsReportedWithWhatItWasFor) {
    app.graph.Provide<ILocaleManager>(app.graph.Get<LocaleManager>());
    const Ref<AppPauseModel> pause = app.graph.Get<AppPauseModel>();
    const Ref<SpinnerModel> spinner = app.graph.Get<SpinnerModel>();
    EXPECT_EQ(pause->GetPendingOfflineRequests(), std::nullopt);
    spinner->Begin("txn://one");
    spinner->Begin("txn://two");
    app.bus->Publish("cmd://mission/id", std::string("sums/tafels/1"));
    Engine::Attempt("a callback", [] { throw std::runtime_error("oops"); });
    EXPECT_EQ(app.TakeErrors(), "oops\n");
    app.Step(180);
    TextMap data = pause->GetWaitingForSpinnerEventData("10");
    EXPECT_EQ(data["pending_operations"], "txn://one,txn://two");
    EXPECT_EQ(data["exception_during_spinner"], "oops");
    EXPECT_EQ(data["mission"], "sums/tafels/1");
    EXPECT_EQ(data["screen"], "Home");
    EXPECT_EQ(data["reachability_time"], "3");
    EXPECT_EQ(pause->GetPauseEventData()["seconds_passed"], "3");

    app.bus->Publish("cmd://mission/aborted");
    pause->ResetException();
    data = pause->GetWaitingForSpinnerEventData("10");
    EXPECT_EQ(data["exception_during_spinner"], "none");
    EXPECT_EQ(data.Find("mission"), nullptr);
}

struct Attribution : RefTarget, IAttributionService {
    void Start(const std::string& developerKey, bool) override { heard = std::to_string(developerKey.size()) + " "; }
    void SendEvent(const std::string& name, const std::map<std::string, std::string>& data) override {
        heard += name + ":" + data.at("locale") + " ";
    }
    std::string heard;
};

TEST_F(AnalyticsTest, AttributionHearsOnlyOfThoseItIsMeantFor) {
    const auto service = Make<Attribution>();
    app.graph.Provide<IAttributionService>(service);
    const Ref<LocaleManager> locales = app.graph.Get<LocaleManager>();
    locales->ChangeLocale(KelmoLocale::nl_NL);
    app.graph.Provide<ILocaleManager>(locales);
    app.stage.Root().Add<AttributionController>();
    const auto send = [&] {
        app.bus->Publish(AttributionSignals::cmd_Attribution_Send_Event, AttributionEventData{.eventName = "all"});
        app.bus->Publish(AttributionSignals::cmd_Attribution_Send_Event,
                         AttributionEventData{.eventName = "demo", .restricToDemo = true});
        app.bus->Publish(AttributionSignals::cmd_Attribution_Send_Event,
                         AttributionEventData{.eventName = "polish", .restrictToLocale = KelmoLocale::pl_PL});
    };
    send();
    EXPECT_EQ(service->heard, "22 all:nl-NL ");
    const auto guest = Make<ChildUser>();
    guest->is_guest_account = true;
    app.bus->Publish("model://current/user/changed", guest);
    locales->ChangeLocale(KelmoLocale::pl_PL);
    send();
    EXPECT_EQ(service->heard, "22 all:nl-NL all:pl-PL demo:pl-PL polish:pl-PL ");
}

}  // namespace
}  // namespace Kelmo
