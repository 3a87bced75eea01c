// The real thing, on a display of its own.
#include "engine/webview/web_view.h"
#include "testing/virtual_display.h"

#include "engine/http/url.h"
#include "testing/scripted_web_view.h"
#include "testing/temp_folder.h"
#include "testing/web_server.h"

#include <csignal>
#include <fstream>

namespace Engine {
namespace {

constexpr const char* page = R"(<!doctype html>
    <style>
        html { font-size: 100px }
        body { margin: 0; font-size: 16px; background: #00c080 }
        input { width: 300px; height: 1rem }
        input:focus { background: #ff0000 }
    </style>
    <script>
        function send(form) {
            const sent = new URLSearchParams({name: form.name.value, agent: navigator.userAgent});
            location.href = "kelmo://login/form?" + sent;
            return false;
        }
    </script>
    <form onsubmit="return send(this);">
    <input name="name">)";

struct WebViewTest : testing::Test {
    WebViewTest() { view->MoveInto(window); }

    bool Until(const std::function<bool()>& isSo) {
        for (int i = 0; i < 2000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            view->Deliver();
        }
        return isSo();
    }

    // As that of an app that starts only now, when the test has prepared its desktop.
    bool ANewPageComes() {
        view = StartWebView({.scheme = "kelmo", .dataFolder = folder.path + "/web"});
        view->MoveInto(window);
        view->Load(server.url);
        view->Show();
        return Until([&] { return screen.ColorAt(290, 390) == "00c080"; });
    }

    static void KillPage() {
        std::ifstream children("/proc/self/task/" + std::to_string(getpid()) + "/children");
        for (pid_t child; children >> child;) {
            std::string name;
            std::ifstream("/proc/" + std::to_string(child) + "/comm") >> name;
            if (name == "web-page") kill(child, SIGKILL);
        }
    }

    const VirtualDisplay screen{400, 600};
    const unsigned long window = screen.OpenWindow(300, 400);
    const TempFolder folder;
    const WebServer server{
        [](const std::string&) { return std::string("HTTP/1.1 200 OK\r\nContent-Type: text/html\r\n\r\n") + page; }};
    Ref<WebView> view = StartWebView({.scheme = "kelmo", .dataFolder = folder.path + "/web"});
};

TEST_F(WebViewTest, APageInTheAppsWindowTakesInputAndTalksToTheApp) {
    std::string finished;
    std::optional<PageMessage> message;
    view->pageFinished.Add(*view,
                           [&](int status, const std::string& url) { finished = std::to_string(status) + " " + url; });
    view->messageReceived.Add(*view, [&](const PageMessage& sent) { message = sent; });
    view->SetUserAgent("Kelmo phone 4/1; OS: Linux; Device: PC (2)");
    view->Load(server.url + "/login");
    view->Show();
    ASSERT_TRUE(Until([&] { return finished == "200 " + server.url + "/login"; })) << finished;
    EXPECT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "00c080"; })) << "the page fills the window";

    screen.Tap(150, 50);
    EXPECT_TRUE(Until([&] { return screen.ColorAt(150, 90) == "ff0000"; })) << "the field has the keyboard";
    screen.Type("noor");
    screen.Press("Return");
    ASSERT_TRUE(Until([&] { return message.has_value(); }));
    EXPECT_EQ(message->path, "login/form");
    EXPECT_EQ(ToQuery(message->arguments),
              "name=noor&agent=Kelmo%20phone%204%2F1%20%28OS%3A%20Linux%3B%20Device%3A%20PC%20%282%29%29");
    EXPECT_EQ(message->sender, server.url + "/login");

    std::string results;
    view->Evaluate("document.title = 'Hi'", [&](bool success) { results += success ? "good " : "bad "; });
    view->Evaluate("window.later = () => 1", [&](bool success) { results += success ? "good " : "bad "; });
    view->Evaluate("no such thing", [&](bool success) { results += success ? "good " : "bad "; });
    EXPECT_TRUE(Until([&] { return results == "good good bad "; })) << results;

    view->mayClose = [] { return true; };
    screen.Press("Escape");
    EXPECT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "000000"; })) << "the page has left the window";

    finished.clear();
    const std::string nowhere = WebServer(nullptr).url + "/";
    view->Load(nowhere);
    EXPECT_TRUE(Until([&] { return finished == "0 " + nowhere; })) << finished;
}

TEST_F(WebViewTest, APageOfThisMachineIsNotAskedOfAProxy) {
    for (const char* exceptions : {"no_proxy", "NO_PROXY"}) unsetenv(exceptions);
    setenv("http_proxy", WebServer(nullptr).url.c_str(), true);  // where nobody answers
    view = StartWebView({.scheme = "kelmo", .dataFolder = folder.path + "/other"});
    std::optional<int> finished;
    view->pageFinished.Add(*view, [&](int status, const std::string&) { finished = status; });
    view->Load(server.url);
    EXPECT_TRUE(Until([&] { return finished.has_value(); }));
    EXPECT_EQ(finished, 200);
}

TEST_F(WebViewTest, APageThatCrashesComesBackUntilThereIsNoUseAndThenWhenItIsAskedFor) {
    std::vector<int> finished;
    view->pageFinished.Add(*view, [&](int status, const std::string&) { finished.push_back(status); });
    view->Load(server.url);
    view->Show();
    for (const int status : {200, 200, 200, -1}) {
        ASSERT_TRUE(Until([&] { return !finished.empty(); }));
        EXPECT_EQ(std::exchange(finished, {}), std::vector<int>{status});
        KillPage();
    }
    view->Load(server.url);
    EXPECT_TRUE(Until([&] { return finished == std::vector{200}; }));
}

TEST_F(WebViewTest, DamagedCookiesAreForgotten) {
    const std::string cookies = folder.path + "/web/cookies", crumbs = "crumbs";
    WriteFile(cookies, crumbs);
    int status = 0;
    view = StartWebView({.scheme = "kelmo", .dataFolder = folder.path + "/web"});
    view->pageFinished.Add(*view, [&](int code, const std::string&) { status = code; });
    view->Load(server.url);
    EXPECT_TRUE(Until([&] { return status == 200; }));
    EXPECT_NE(ReadFile(cookies), crumbs);
}

TEST_F(WebViewTest, APageIsDrawnAgainOnADesktopThatTellsWhenFramesAreShown) {
    screen.PromiseFrames();
    ASSERT_TRUE(ANewPageComes());
    screen.Tap(150, 50);
    EXPECT_TRUE(Until([&] { return screen.ColorAt(150, 90) == "ff0000"; }));
}

struct WishForAllProgramsTest : WebViewTest, testing::WithParamInterface<std::pair<const char*, const char*>> {};
INSTANTIATE_TEST_SUITE_P(, WishForAllProgramsTest,
                         testing::Values(std::pair("GDK_BACKEND", "wayland"), std::pair("GTK_IM_MODULE", "xim"),
                                         std::pair("GDK_GL", "always")),
                         [](auto& info) { return info.param.first; });

TEST_P(WishForAllProgramsTest, LeavesThePageInTheAppsWindowAndInUse) {
    setenv(GetParam().first, GetParam().second, 1);
    ASSERT_TRUE(ANewPageComes());
    screen.Tap(150, 50);
    EXPECT_TRUE(Until([&] { return screen.ColorAt(150, 90) == "ff0000"; }));
}

TEST_F(WebViewTest, APageFitsTheWindowOnADesktopWithLargeText) {
    screen.EnlargeText();
    setenv("GDK_DPI_SCALE", "0.5", 1);  // as some people set it there
    ASSERT_TRUE(ANewPageComes());
    EXPECT_EQ(screen.ColorAt(150, 90), "ffffff") << "the field has shrunk";
    EXPECT_EQ(screen.ColorAt(150, 130), "00c080") << "the field has grown";
}

TEST_F(WebViewTest, APageHasTheKeyboardWhenTheAppHasIt) {
    const unsigned long otherProgram = screen.OpenWindow(50, 50);
    screen.GiveKeyboardTo(otherProgram);
    view->Load(server.url);
    view->Show();
    ASSERT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "00c080"; }));
    EXPECT_TRUE(screen.HasKeyboard(otherProgram));
    screen.GiveKeyboardTo(window);
    ASSERT_TRUE(Until([&] { return !screen.HasKeyboard(window); })) << "it is passed on";
    screen.Press("Tab");
    EXPECT_TRUE(Until([&] { return screen.ColorAt(150, 90) == "ff0000"; }));
}

TEST_F(WebViewTest, APageKeepsItsSizeWhenTheDesktopEnlargesPrograms) {
    view->Load(server.url);
    view->Show();
    ASSERT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "00c080"; }));
    screen.EnlargePrograms();
    screen.Tap(150, 50);
    ASSERT_TRUE(Until([&] { return screen.ColorAt(150, 90) == "ff0000"; }));
    EXPECT_EQ(screen.ColorAt(150, 130), "00c080") << "the field has grown";
}

TEST_F(WebViewTest, AClosedPageLeavesTheWindowAndTheNextOneComesThere) {
    for (int visit = 0; visit < 2; ++visit) {
        view->Load(server.url);
        view->Show();
        ASSERT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "00c080"; })) << visit;
        view->Close();
        ASSERT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "000000"; })) << visit;
    }
}

TEST(ScriptedWebView, DoesInTheNextFrameWhatTheTestSays) {
    const auto view = Make<ScriptedWebView>();
    std::string events;
    view->pageFinished.Add(
        *view, [&](int status, const std::string& url) { events += std::to_string(status) + " " + url + "\n"; });
    view->messageReceived.Add(*view,
                              [&](const PageMessage& sent) { events += sent.path + " from " + sent.sender + "\n"; });
    view->Load("https://login.example");
    view->Finish();
    view->Send("oauth2/code", {{"code", "1"}});
    view->Evaluate("hand over", [&](bool success) { events += success ? "ran\n" : "failed\n"; });
    EXPECT_EQ(events, "");
    view->Deliver();
    EXPECT_EQ(events, "200 https://login.example\noauth2/code from https://login.example\nran\n");
}

}  // namespace
}  // namespace Engine
