// The real thing, on a display of its own.
#include "engine/webview/web_view.h"

#include "engine/http/url.h"
#include "testing/scripted_web_view.h"
#include "testing/temp_folder.h"
#include "testing/web_server.h"

#include <X11/Xlib.h>
#include <X11/Xutil.h>
#include <X11/extensions/XTest.h>
#include <X11/keysym.h>

#include <csignal>
#include <fstream>

namespace Engine {
namespace {

constexpr const char* page = R"(<!doctype html>
    <style>
        body { margin: 0; background: #00c080 }
        input { width: 300px; height: 100px }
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

// Ends when nobody shows anything on it.
class Screen {
public:
    Screen() {
        char number[20] = "";
        if (!fgets(number, sizeof number, server)) throw std::runtime_error("cannot run Xvfb");
        setenv("DISPLAY", (":" + std::to_string(std::atoi(number))).c_str(), 1);
        display = XOpenDisplay(nullptr);
        window = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, 300, 400, 0, 0, 0);
        XMapWindow(display, window);
        XSync(display, False);
    }
    ~Screen() {
        XCloseDisplay(display);
        pclose(server);
    }

    // Red, green and blue in the window, as "00c080".
    std::string ColorAt(int x, int y) const {
        XImage* const image = XGetImage(display, window, x, y, 1, 1, AllPlanes, ZPixmap);
        char color[7];
        std::snprintf(color, sizeof color, "%06lx", XGetPixel(image, 0, 0) & 0xffffff);
        XDestroyImage(image);
        return color;
    }
    void Tap(int x, int y) const {
        XTestFakeMotionEvent(display, -1, x, y, 0);
        for (const Bool down : {True, False}) XTestFakeButtonEvent(display, 1, down, 0);
        XSync(display, False);
    }
    void Type(std::initializer_list<KeySym> keys) const {
        for (const KeySym key : keys)
            for (const Bool down : {True, False}) XTestFakeKeyEvent(display, XKeysymToKeycode(display, key), down, 0);
        XSync(display, False);
    }

    FILE* const server = popen("Xvfb -displayfd 1 -terminate -screen 0 400x600x24 2>/dev/null", "r");
    Display* display;
    Window window;
};

struct WebViewTest : testing::Test {
    WebViewTest() { view->MoveInto(screen.window); }

    bool Until(const std::function<bool()>& isSo) {
        for (int i = 0; i < 2000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            view->Deliver();
        }
        return isSo();
    }

    static void KillPage() {
        std::ifstream children("/proc/self/task/" + std::to_string(getpid()) + "/children");
        for (pid_t child; children >> child;) {
            std::string name;
            std::ifstream("/proc/" + std::to_string(child) + "/comm") >> name;
            if (name == "web-page") kill(child, SIGKILL);
        }
    }

    const Screen screen;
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
    screen.Type({XK_n, XK_o, XK_o, XK_r, XK_Return});
    ASSERT_TRUE(Until([&] { return message.has_value(); }));
    EXPECT_EQ(message->path, "login/form");
    EXPECT_EQ(ToQuery(message->arguments),
              "name=noor&agent=Kelmo%20phone%204%2F1%20%28OS%3A%20Linux%3B%20Device%3A%20PC%20%282%29%29");
    EXPECT_EQ(message->sender, server.url + "/login");

    std::string results;
    view->Evaluate("document.title = 'Hi'", [&](bool success) { results += success ? "good " : "bad "; });
    view->Evaluate("no such thing", [&](bool success) { results += success ? "good " : "bad "; });
    EXPECT_TRUE(Until([&] { return results == "good bad "; })) << results;

    view->mayClose = [] { return true; };
    screen.Type({XK_Escape});
    EXPECT_TRUE(Until([&] { return screen.ColorAt(290, 390) == "000000"; })) << "the page has left the window";

    finished.clear();
    const std::string nowhere = WebServer(nullptr).url + "/";
    view->Load(nowhere);
    EXPECT_TRUE(Until([&] { return finished == "0 " + nowhere; })) << finished;
}

TEST_F(WebViewTest, APageThatCrashesComesBackUntilThereIsNoUse) {
    std::vector<int> finished;
    view->pageFinished.Add(*view, [&](int status, const std::string&) { finished.push_back(status); });
    view->Load(server.url);
    view->Show();
    for (const int status : {200, 200, 200, 0}) {
        ASSERT_TRUE(Until([&] { return !finished.empty(); }));
        EXPECT_EQ(std::exchange(finished, {}), std::vector<int>{status});
        KillPage();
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
