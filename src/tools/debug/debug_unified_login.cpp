#include "tools/debug/debug_unified_login.h"

#include "account/login/unified_login_channel.h"
#include "engine/webview/web_view.h"
#include "tools/debug/debug_console.h"
#include "tools/debug/staging.h"

namespace Kelmo::Debug {

DESCRIBE(DebugUnifiedLogin,
    child<&T::container>(), child<&T::opener>(), child<&T::toggle>(), child<&T::logText>("lines"),
    action<&T::ToggleStaging, &T::OpenWebview, &T::ToggleDebug>())

void DebugUnifiedLogin::OnStarted() {
    if (instance.Get()) return node->Destroy();
    instance = Ref<DebugUnifiedLogin>(*this);
    node->stage.scenes.Keep(*node);
    ShowStaging();
}

void DebugUnifiedLogin::OnEnabled() {
    Console::written.Add(*this, [this](const ConsoleLine& line) { HandleLog(line); });
}

// From the main scene on, somebody is there to ask for the right, and the dot takes over.
void DebugUnifiedLogin::OnUpdate(float) {
    const bool isInLoader = ObjectGraph::main == nullptr && node->stage.Root().Find("scene_app_loader");
    opener->SetActive(isInLoader);
    if (!isInLoader) return container->SetActive(false);
    // The login page covers the whole window, so Escape has to put it away.
    if (const Ref<WebView>& page = node->stage.Shared<Platform>().webView) page->mayClose = [] { return true; };
}

void DebugUnifiedLogin::HandleLog(const ConsoleLine& line) {
    if (line.kind == ConsoleKind::Warning || !logText) return;
    std::string& log = logText->text;
    log += FormatText("[{0}] {1} \n", line.kind == ConsoleKind::Plain ? "Log" : NameOf(line.kind), line.text);
    if (line.kind != ConsoleKind::Plain && !line.origin.empty()) log += FormatText("{0}\n", line.origin);
    if (log.size() > DebugConsole::MAX_SIZE) log.erase(0, log.find('\n', log.size() - DebugConsole::MAX_SIZE) + 1);
}

void DebugUnifiedLogin::ToggleStaging() { SetStaging(!IsDebugStaging(*node->stage.Shared<Platform>().preferences)); }

void DebugUnifiedLogin::SetStaging(bool isStaging) {
    WipeAndSetStaging(node->stage.Shared<Platform>(), isStaging);
    ShowStaging();
}

void DebugUnifiedLogin::ShowStaging() {
    toggle->text = IsDebugStaging(*node->stage.Shared<Platform>().preferences) ? "Staging: on" : "Staging: off";
}

void DebugUnifiedLogin::OpenWebview() {
    node->stage.assets.Get<UnifiedLoginChannel>("unified_login_channel")->OpenWebview();
}

}  // namespace Kelmo::Debug
