// The process of one web page. The app starts it and tells it what to do (engine/webview/web_view.cpp); it ends with
// the app.
#include "engine/webview/wire.h"

#include <fcntl.h>
#include <gdk/gdkx.h>
#include <glib-unix.h>
#include <sched.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <webkit2/webkit2.h>

#include <filesystem>
#include <utility>

using Engine::Words;

namespace {

constexpr int app = 3;  // the socket

struct Page {
    GtkWidget* window = nullptr;
    WebKitWebView* view = nullptr;
    GdkWindow* parent = nullptr;  // the app's window
    std::string scheme;
    std::string address;    // of the page that is there, not of one that is still on its way
    bool isNew = false;     // and not reported as finished yet
    bool isWanted = false;  // by the app, which sees it once there is an address
    int crashes = 0;
} page;

template <class Call>
void On(gpointer object, const char* signal, Call call) {
    g_signal_connect(object, signal, G_CALLBACK(+call), nullptr);
}

void Report(const Words& words) { Engine::SendWords(app, words); }

void Show();

// ---- the page ----

gboolean OnNavigation(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type, gpointer) {
    if (type != WEBKIT_POLICY_DECISION_TYPE_NAVIGATION_ACTION) return FALSE;
    auto* action = webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
    const std::string target = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
    if (!target.starts_with(page.scheme + ":")) return FALSE;
    webkit_policy_decision_ignore(decision);
    Report({"message", target, page.address});
    return TRUE;
}

void OnLoadChanged(WebKitWebView* view, WebKitLoadEvent event, gpointer) {
    if (webkit_web_view_get_uri(view) == std::string_view("about:blank")) return;  // takes the place of a failed page
    if (event == WEBKIT_LOAD_COMMITTED) {
        page.isNew = true;
        page.address = webkit_web_view_get_uri(view);
        Report({"address", page.address});
    }
    if (event != WEBKIT_LOAD_FINISHED || !std::exchange(page.isNew, false)) return;
    WebKitURIResponse* response = webkit_web_resource_get_response(webkit_web_view_get_main_resource(view));
    const guint status = webkit_uri_response_get_status_code(response);
    const bool isRefused = status >= 400;  // then the app may have something better to show
    // Before, it would be a white sheet.
    if (page.isWanted && !isRefused && !gtk_widget_get_visible(page.window)) Show();
    Report({"finished", std::to_string(status), page.address});
}

gboolean OnLoadFailed(WebKitWebView*, WebKitLoadEvent, const char* target, GError* error, gpointer) {
    const bool isOurs =
        g_error_matches(error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE) ||
        g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED);
    page.isNew = false;
    if (!isOurs) Report({"finished", "0", target});
    return TRUE;  // no error page: the app has a friendlier one
}

void OnCrash(WebKitWebView* view, WebKitWebProcessTerminationReason, gpointer) {
    if (++page.crashes < 3)
        webkit_web_view_reload(view);
    else
        Report({"finished", "-1", page.address});
}

// Nobody wants the value, and WebKit calls it an error when it cannot be handed over, as that of a function.
void Run(const std::string& number, const std::string& wanted) {
    const std::string script = wanted + "\n;true";
    const auto report = [](GObject* view, GAsyncResult* result, gpointer number) {
        JSCValue* value = webkit_web_view_evaluate_javascript_finish(WEBKIT_WEB_VIEW(view), result, nullptr);
        Report({"ran", std::to_string(GPOINTER_TO_INT(number)), value ? "1" : "0"});
        if (value) g_object_unref(value);
    };
    webkit_web_view_evaluate_javascript(page.view, script.c_str(), gssize(script.size()), nullptr, nullptr, nullptr,
                                        report, GINT_TO_POINTER(std::stoi(number)));
}

// With a damaged file, WebKit remembers nobody, or never shows a page. Without one, it begins anew.
void ForgetDamagedCookies(const std::string& file) {
    sqlite3* cookies = nullptr;
    bool isDamaged = false;
    const auto read = [](void* found, int, char** verdict, char**) {
        *static_cast<bool*>(found) = std::string_view(*verdict) != "ok";
        return 0;
    };
    sqlite3_open_v2(file.c_str(), &cookies, SQLITE_OPEN_READONLY, nullptr);
    const int result = sqlite3_exec(cookies, "PRAGMA quick_check(1)", read, &isDamaged, nullptr);
    sqlite3_close(cookies);
    std::error_code ignored;  // where it must stay, the page comes without it
    if (isDamaged || result == SQLITE_CORRUPT || result == SQLITE_NOTADB) std::filesystem::remove(file, ignored);
}

// WebKit's refuses to work for root. Where others may make no namespaces, as on some schools' machines, it lets no page
// come.
bool CanHaveSandbox() {
    if (geteuid() == 0) return false;
    const pid_t trial = fork();
    if (trial == 0) _exit(unshare(CLONE_NEWUSER) == 0 ? 0 : 1);
    int result = 1;
    waitpid(trial, &result, 0);
    return result == 0;
}

WebKitWebView* MakeView(const std::string& folder) {
    ForgetDamagedCookies(folder + "/cookies");
    auto* data = webkit_website_data_manager_new("base-data-directory", folder.c_str(), "base-cache-directory",
                                                 (folder + "/cache").c_str(), nullptr);
    WebKitWebContext* context = webkit_web_context_new_with_website_data_manager(data);
    webkit_cookie_manager_set_persistent_storage(webkit_web_context_get_cookie_manager(context),
                                                 (folder + "/cookies").c_str(),
                                                 WEBKIT_COOKIE_PERSISTENT_STORAGE_SQLITE);
    if (CanHaveSandbox()) webkit_web_context_set_sandbox_enabled(context, TRUE);
    auto* view = WEBKIT_WEB_VIEW(webkit_web_view_new_with_context(context));
    webkit_settings_set_hardware_acceleration_policy(webkit_web_view_get_settings(view),
                                                     WEBKIT_HARDWARE_ACCELERATION_POLICY_NEVER);
    On(view, "decide-policy", OnNavigation);
    On(view, "load-changed", OnLoadChanged);
    On(view, "load-failed", OnLoadFailed);
    On(view, "web-process-terminated", OnCrash);
    On(view, "context-menu", [](WebKitWebView*, gpointer, gpointer, gpointer, gpointer) -> gboolean { return TRUE; });
    return view;
}

// A page's lists of choices unfold in windows of GTK's, where its own style sheet does not reach.
void EnlargeLists() {
    GtkCssProvider* const css = gtk_css_provider_new();
    gtk_css_provider_load_from_data(css, R"(
        treeview { font: bold 20px sans; color: #002847; background: white; -GtkTreeView-vertical-separator: 18; }
        treeview:selected { color: white; background: #047ac6; })", -1, nullptr);
    gtk_style_context_add_provider_for_screen(gdk_screen_get_default(), GTK_STYLE_PROVIDER(css),
                                              GTK_STYLE_PROVIDER_PRIORITY_APPLICATION);
}

// ---- what desktops and people tell all programs, and a page inside the app's window cannot follow ----

void RefuseWishes() {
    setenv("GDK_BACKEND", "x11", true);  // the only one that lets a window live in another program's
    // These would enlarge the page, draw a frame round it, or leave it empty.
    for (const char* const wish : {"GDK_DPI_SCALE", "GTK_CSD", "GDK_GL"}) unsetenv(wish);
}

// The app's own, whose window grows neither with the desktop's text nor when all programs are made larger.
void KeepMeasures() {
    g_object_set(gtk_settings_get_default(), "gtk-xft-dpi", 96 * 1024, nullptr);
    const int scale = gdk_window_get_scale_factor(gdk_get_default_root_window());
    gdk_x11_display_set_window_scale(gdk_display_get_default(), scale);
}

// With the input method of X11, WebKit stands still before its first picture. GTK's own makes the same letters.
void AvoidInputMethodOfX11() {
    char* usual = nullptr;
    g_object_get(gtk_settings_get_default(), "gtk-im-module", &usual, nullptr);
    for (const char* const wanted : {g_getenv("GTK_IM_MODULE"), static_cast<const char*>(usual)})
        if (g_strcmp0(wanted, "xim") == 0) setenv("GTK_IM_MODULE", "gtk-im-context-simple", true);
    g_free(usual);
}

// ---- its place in the app's window ----

void Fill(int width, int height) {
    gtk_window_resize(GTK_WINDOW(page.window), width, height);
    gdk_window_move_resize(gtk_widget_get_window(page.window), 0, 0, width, height);
}

// The window manager only gives the keyboard to the app's own window. Another program's stays there.
void TakeKeyboard() {
    Display* const display = gdk_x11_get_default_xdisplay();
    Window owner = None;
    int ignored = 0;
    XGetInputFocus(display, &owner, &ignored);
    const bool isTheApps = page.parent && owner == gdk_x11_window_get_xid(page.parent);
    const bool isNobodys = owner == PointerRoot;
    const Window own = gdk_x11_window_get_xid(gtk_widget_get_window(page.window));
    if (isTheApps || isNobodys) XSetInputFocus(display, own, RevertToParent, CurrentTime);
}

GdkFilterReturn OnParentEvent(GdkXEvent* event, GdkEvent*, gpointer) {
    const auto& news = *static_cast<XEvent*>(event);
    if (news.type == FocusIn) TakeKeyboard();  // in vain while the page is hidden

    const int scale = gdk_window_get_scale_factor(page.parent);  // of X11's pixels to GTK's
    if (news.type == ConfigureNotify && news.xconfigure.window == gdk_x11_window_get_xid(page.parent))
        Fill(news.xconfigure.width / scale, news.xconfigure.height / scale);
    return GDK_FILTER_CONTINUE;
}

void MoveInto(unsigned long window) {
    page.parent = gdk_x11_window_foreign_new_for_display(gdk_display_get_default(), window);
    if (!page.parent) return;
    gtk_widget_realize(page.window);
    GdkWindow* own = gtk_widget_get_window(page.window);
    gdk_window_set_override_redirect(own, TRUE);
    gdk_window_reparent(own, page.parent, 0, 0);
    gdk_x11_window_set_frame_sync_enabled(own, FALSE);  // the desktop only answers to windows of its own
    XSelectInput(gdk_x11_get_default_xdisplay(), window, StructureNotifyMask | FocusChangeMask);
    gdk_window_add_filter(page.parent, OnParentEvent, nullptr);
    Fill(gdk_window_get_width(page.parent), gdk_window_get_height(page.parent));
}

void Show() {
    gtk_widget_show_all(page.window);
    TakeKeyboard();
}

gboolean OnKey(GtkWidget*, GdkEventKey* key, gpointer) {
    if (key->keyval == GDK_KEY_Escape) Report({"leave"});
    return FALSE;  // the page may have a way back of its own
}

// ---- the app ----

// The web view refuses a name with a semicolon outside a comment, so what follows it becomes one.
std::string AsProducts(std::string agent) {
    const std::size_t end = agent.find("; ");
    return end < agent.find('(') ? agent.replace(end, 2, " (") + ")" : agent;
}

// Whatever proxy the desktop is set to, and with whatever exceptions: it does not lead back to this machine.
void Load(const std::string& address) {
    const bool isHere = address.starts_with("http://127.0.0.1:") || address.starts_with("http://localhost:");
    webkit_website_data_manager_set_network_proxy_settings(
        webkit_web_view_get_website_data_manager(page.view),
        isHere ? WEBKIT_NETWORK_PROXY_MODE_NO_PROXY : WEBKIT_NETWORK_PROXY_MODE_DEFAULT, nullptr);
    webkit_web_view_load_uri(page.view, address.c_str());
}

void Obey(const Words& words) {
    const std::string& order = words[0];
    if (order == "window") MoveInto(std::stoul(words[1]));
    if (order == "agent")
        webkit_settings_set_user_agent(webkit_web_view_get_settings(page.view), AsProducts(words[1]).c_str());
    if (order == "load") Load(words[1]);
    if (order == "run") Run(words[1], words[2]);
    if (order == "hide" || order == "show") page.isWanted = order == "show";
    if (order == "hide") gtk_widget_hide(page.window);
    if (order == "show" && !page.address.empty()) Show();
}

gboolean OnOrder(int socket, GIOCondition, gpointer) {
    while (const auto words = Engine::ReceiveWords(socket)) {
        if (words->empty()) {
            gtk_main_quit();
            return FALSE;
        }
        Obey(*words);
    }
    return TRUE;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return 1;  // scheme, data folder
    fcntl(app, F_SETFD, FD_CLOEXEC);  // WebKit's own processes must not keep the line open
    RefuseWishes();
    gtk_init(nullptr, nullptr);
    gdk_x11_display_error_trap_push(gdk_display_get_default());  // for good: the app's window takes ours along
    KeepMeasures();
    AvoidInputMethodOfX11();
    page.scheme = arguments[1];
    page.view = MakeView(arguments[2]);
    EnlargeLists();
    page.window = gtk_window_new(GTK_WINDOW_TOPLEVEL);
    gtk_window_set_default_size(GTK_WINDOW(page.window), 540, 960);
    gtk_container_add(GTK_CONTAINER(page.window), GTK_WIDGET(page.view));
    On(page.window, "key-press-event", OnKey);
    g_unix_fd_add(app, GIOCondition(G_IO_IN | G_IO_HUP), OnOrder, nullptr);
    gtk_main();
}
