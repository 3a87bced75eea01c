#include "app/hud/error_message_panel.h"
#include "app/hud/screen_hud_ui.h"
#include "core/bus.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/websocket_signals.h"
#include "net/hud/screen_hud.h"
#include "testing/online_app.h"
#include "ui/spinner/local_spinner.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class HudNews : public Object {
    DESCRIBED
public:
    void OnCheck() { heard += "check "; }
    void OnRetry() { heard += "retry "; }
    void OnTooLong(const std::string& seconds) { heard += "too-long:" + seconds + " "; }
    void OnEnd(const std::string& seconds) { heard += "end:" + seconds + " "; }
    void OnError(const TextMap& event) {
        heard += *event.Find("http_status") + ":" + *event.Find("error_message") + " ";
    }
    std::string Take() { return std::exchange(heard, {}); }

private:
    std::string heard;
};
DESCRIBE(HudNews,
    on<&T::OnCheck>(ScreenHUDSignals::NetworkCheck),
    on<&T::OnRetry>(ScreenHUDSignals::Retry),
    on<&T::OnTooLong>(ScreenHUDSignals::SpinnerTooLong),
    on<&T::OnEnd>(ScreenHUDSignals::SpinnerEnd),
    on<&T::OnError>(ScreenHUDSignals::DialogError))

// The view with the models behind it, and real requests to a real server.
struct HudViewTest : testing::Test {
    HudViewTest() {
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        router = app.Open("navigation")->Get<ScreenRouter>();
        view = app.Open("screen_hud")->Get<ScreenHUD_UI>();
        spinner = app.graph.Get<SpinnerModel>();
        const auto requests = Make<ScreenHUD_RequestManager>(view, app.graph.Get<JsonRequestManager>(), spinner);
        hud = Make<ScreenHUD>(app.bus, view, requests, spinner, app.graph.Get<IRoutineManager>());
        app.bus->Register(*news);
    }
    void Ask(const std::string& path) {
        const auto request = Make<JsonRequest>();
        request->url = app.backend.Address() + path;
        request->onComplete = [this](const Ref<JsonRequest>&, int code, Json&) {
            ++answers;
            return code == 200;
        };
        hud->Execute(request);
    }
    bool IsShown(const char* part) { return view->node->Find(part)->IsActive(); }
    void Seconds(float seconds) { app.Step(static_cast<int>(seconds * 60)); }

    OnlineApp app;
    Ref<ScreenRouter> router;
    Ref<ScreenHUD_UI> view;
    Ref<SpinnerModel> spinner;
    Ref<ScreenHUD> hud;
    const Ref<HudNews> news = Make<HudNews>();
    int answers = 0;
};

TEST_F(HudViewTest, KeepsTouchesOffWhileTheAppIsBusy) {
    EXPECT_FALSE(view->node->IsActive());
    hud->BeginTransition("screen");
    EXPECT_TRUE(IsShown("canvas") && !IsShown("spinner"));
    hud->BeginTransaction("txn://one");
    EXPECT_TRUE(IsShown("spinner"));
    app.Step();
    EXPECT_TRUE(app.stage.TopmostAt({500, 900})->GetAbove<ScreenHUD_UI>());
    hud->EndTransition("screen");
    EXPECT_TRUE(view->node->IsActive());
    hud->EndTransaction({"txn://one"});
    EXPECT_FALSE(view->node->IsActive());
}

TEST_F(HudViewTest, OffersAWayOutAfterTenSecondsWhereThatIsAllowed) {
    for (const bool isAllowed : {false, true}) {
        app.bus->Publish(ScreenHUDSignals::EnableAbort, isAllowed);
        bool isAborted = false;
        hud->BeginTransaction("txn://slow").OnAbort([&] { isAborted = true; });
        Seconds(6.1f);
        EXPECT_EQ(news->Take(), "check ");
        Seconds(4);
        EXPECT_EQ(news->Take(), "too-long:10 ");
        EXPECT_EQ(view->node->Find("leave")->Get<CanvasGroup>()->alpha, isAllowed ? 1 : 0);
        if (isAllowed) {
            app.Tap("cancelButton");
            Seconds(0.5f);
        } else {
            hud->EndTransaction({"txn://slow"});
            EXPECT_EQ(news->Take(), "end:10 ");
        }
        EXPECT_EQ(isAborted, isAllowed);
        EXPECT_FALSE(view->node->IsActive());
    }
}

TEST_F(HudViewTest, RetriesAfterPausesThatGrow) {
    app.network->gone = true;
    Ask("/v3/init");
    app.Until([&] { return router->CurrentRoute() != nullptr; }, 30 * 60);
    EXPECT_EQ(news->Take(), "0:Network connection issue ");
    Seconds(1);
    EXPECT_FALSE(IsShown("canvas")) << "only the dialog can be touched";
    EXPECT_EQ(app.Find("words")->Get<Text>()->text, "NETWORK_CONNECTION_LOST");

    app.network->gone = false;
    app.Tap("buttons.modal_quiet_button");
    Seconds(1);
    EXPECT_EQ(router->CurrentRoute(), nullptr);
    EXPECT_TRUE(IsShown("spinner"));
    EXPECT_EQ(answers, 0);
    Seconds(2);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(view->node->IsActive());
    app.TakeErrors();
}

TEST_F(HudViewTest, WhoRetriesDoesNotWaitForAServerThatIsThereAgain) {
    for (const bool comesBeforeTheTap : {true, false}) {
        answers = 0;
        app.network->gone = true;
        Ask("/v3/init");
        app.Until([&] { return router->CurrentRoute() != nullptr; }, 30 * 60);
        Seconds(1);
        app.network->gone = false;
        if (comesBeforeTheTap) app.bus->Publish(WebSocketSignals::cmd_WebSocket_Got_Welcome);
        app.Tap("buttons.modal_quiet_button");
        Seconds(0.8f);
        if (!comesBeforeTheTap) app.bus->Publish(WebSocketSignals::cmd_WebSocket_Got_Welcome);
        Seconds(0.5f);
        EXPECT_EQ(answers, 1);
    }
    app.TakeErrors();
}

TEST_F(HudViewTest, StopLeavesNothingBehind) {
    for (const bool vanishes : {false, true}) {
        bool isAborted = false;
        hud->BeginTransaction("txn://one").OnAbort([&] { isAborted = true; });
        view->ChangeToErrored(500, Json::object());
        view->ChangeToErrored(404, Json::object());
        Seconds(1);
        EXPECT_EQ(news->Take(), "500:InternalServer exception ") << "one dialog for all";
        if (vanishes)
            router->ClearStack(0);
        else
            app.Tap("buttons.modal_button");
        Seconds(1);
        EXPECT_TRUE(isAborted) << vanishes;
        EXPECT_FALSE(view->node->IsActive());
        EXPECT_EQ(router->CurrentRoute(), nullptr);
    }
}

TEST_F(HudViewTest, WhatBeginsWhenOthersAreStoppedIsWaitedForAndCanBeStoppedToo) {
    std::string said;
    const auto say = [&said](const char* text) { return [&said, text] { said += text; }; };
    for (const bool isStoppedToo : {false, true}) {
        hud->BeginTransaction("txn://card").OnAbort([&] {
            hud->BeginTransaction("txn://board").OnAbort(say("board given up "));
        });
        Seconds(11);  // the way out for the first wait is none for the second one
        app.bus->Publish(ScreenHUDSignals::SpinnerAbort);
        EXPECT_TRUE(IsShown("spinner"));
        EXPECT_EQ(view->node->Find("leave")->Get<CanvasGroup>()->alpha, 0);
        news->Take();
        Seconds(10.1f);
        EXPECT_EQ(news->Take(), "check too-long:10 ");
        if (isStoppedToo)
            app.bus->Publish(ScreenHUDSignals::SpinnerAbort);
        else
            hud->EndTransaction(say("board is there "), {"txn://board"});
        EXPECT_FALSE(view->node->IsActive());
        EXPECT_EQ(spinner->TransactionCount(), 0);
    }
    EXPECT_EQ(said, "board is there board given up ");
}

TEST_F(HudViewTest, AReconnectionClosesTheDialogAndSendsAgainWhatHasFailed) {
    app.network->gone = true;
    Ask("/v3/init");
    app.Until([&] { return router->CurrentRoute() != nullptr; }, 30 * 60);
    Seconds(1);
    app.network->gone = false;
    view->ChangeToErroredCancel();
    EXPECT_TRUE(IsShown("spinner"));
    Seconds(1);
    EXPECT_EQ(router->CurrentRoute(), nullptr);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(view->node->IsActive());

    view->ChangeToErrored(502, Json::object());  // of the connection itself: nothing else waits for it
    Seconds(1);
    view->ChangeToErroredCancel();
    EXPECT_FALSE(view->node->IsActive());
    app.TakeErrors();
}

TEST_F(HudViewTest, ADialogThatIsCancelledInTheFrameOfItsOpeningStaysAway) {
    view->ChangeToErrored(502, Json::object());
    view->ChangeToErroredCancel();
    Seconds(1);
    EXPECT_EQ(router->CurrentRoute(), nullptr);

    view->ChangeToErrored(502, Json::object());
    Seconds(1);
    EXPECT_NE(router->CurrentRoute(), nullptr) << "the next one opens";
}

TEST(NetworkErrorTest, SaysWhatHelps) {
    TestApp app;
    const Ref<Babel> babel = app.graph.Get<Babel>();
    const auto database = Make<ErrorLite>(), advice = Make<ErrorLite>();
    database->type = "DatabaseError";
    database->message = "deadlock";
    advice->message = "Please update.";
    advice->action_cta = "Update";
    const struct {
        int code;
        bool hasReply;
        Ref<ErrorLite> error;
        const char *text, *message;
        bool mayHelpToRetry;
    } cases[] = {
        {0, false, {}, "NETWORK_CONNECTION_LOST", "Network connection issue", true},
        {500, false, {}, "NETWORK_500_ERROR", "Error could not be identified", true},
        {500, true, {}, "NETWORK_500_ERROR", "InternalServer exception", false},
        {500, true, database, "NETWORK_500_ERROR", "deadlock", true},
        {500, true, advice, "NETWORK_500_ERROR", "Please update.", false},
        {503, false, {}, "NETWORK_501_ERROR ERROR_CODE : 503", "NETWORK_501_ERROR", true},
        {404, false, {}, "NETWORK_UNEXPECTED_ERRORERROR_CODE404", "NETWORK_UNEXPECTED_ERRORERROR_CODE404", true},
        {400, true, advice, "Please update.", "Please update.", false},
    };
    for (const auto& [code, hasReply, error, text, message, mayHelpToRetry] : cases) {
        const NetworkError found(code, hasReply, error.Get(), *babel);
        EXPECT_EQ(found.text, text);
        EXPECT_EQ(found.message, message);
        EXPECT_EQ(found.mayHelpToRetry, mayHelpToRetry) << code << ' ' << message;
    }
}

TEST(ErrorMessagePanelTest, SlidesInAndOutAndWaitsBeforeItRetries) {
    TestApp app;
    const Ref<ErrorMessagePanel> panel = app.Open("error_message_panel")->Get<ErrorMessagePanel>();
    panel->SetIsFirstEnabled(true);
    panel->Show("Oh", "", "");
    app.Step(40);
    EXPECT_EQ(app.Find("panel")->rect.Size(), TestApp::phone);
    EXPECT_EQ(app.Find("panel")->Bounds().min.y, -960);
    const auto news = Make<HudNews>();
    app.bus->Register(*news);
    app.Tap("retry");
    app.Step(4 * 60);
    EXPECT_EQ(news->Take(), "");
    app.Step(60);
    EXPECT_EQ(news->Take(), "retry ") << "0.3 s for the press, 0.7 to slide out, and 4 of patience";
    EXPECT_FALSE(panel->node->Find("background")->IsActive());
}

TEST(LocalSpinnerTest, ShowsOnlyInSlowWaits) {
    TestApp app;
    app.OpenText("screen: anchors=fill\n"
                 "    content: anchors=fill\n"
                 "        CanvasGroup\n"
                 "    wait: local_spinner\n"
                 "        LocalSpinner canvasGroup=content\n");
    const Ref<LocalSpinner> spinner = app.Find("wait")->Get<LocalSpinner>();
    const auto alpha = [&](const char* name) { return app.Find(name)->Get<CanvasGroup>()->alpha; };
    spinner->StartAnimation();
    app.Step(10);
    EXPECT_EQ(alpha("wait") + alpha("content"), 0);
    spinner->StopAnimation();
    app.Step(30);
    EXPECT_EQ(alpha("wait"), 0);
    EXPECT_EQ(alpha("content"), 1);

    spinner->StartAnimation();
    app.Step(600);
    EXPECT_EQ(alpha("wait"), 1);
    const Ref<Animator> figure = app.Find("figure")->Get<Animator>();
    EXPECT_TRUE(figure->State().starts_with("Idle")) << figure->State();
    app.Tap("wait");
    EXPECT_EQ(figure->State(), "Poke");
    spinner->StopAnimation();
    app.Step(60);
    EXPECT_EQ(alpha("wait"), 0);
}

}  // namespace
}  // namespace Kelmo
