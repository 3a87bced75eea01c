#include "app/loader/unified_login_webview.h"
#include "core/config/device_detection.h"
#include "core/config/url_configuration.h"
#include "core/object_graph.h"
#include "core/platform/platform.h"
#include "core/signals/login_signals.h"
#include "core/smart_logger.h"
#include "engine/http/url.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(UnifiedLoginWebview,
    property<&T::unifiedLoginChannel>(),
    child<&T::kelmo>(),
    child<&T::withoutNetwork>(),
    on<&T::WorkflowReady>(LoginSignals::model_LoginManagerUpdated))

static SmartLogger& Log() { return SmartLogger::GetLogger<UnifiedLoginWebview>(); }

void UnifiedLoginWebview::OnCreated() {
    const Platform& platform = node->stage.Shared<Platform>();
    webView = platform.webView;
    settings = Make<BuildSettings>(platform.resources);
    authCodeModel = Make<AuthCodeModel>();
    withoutNetwork->TryAgain.Add(*this, [this] { TryAgain(); });
}

void UnifiedLoginWebview::OnEnabled() {
    unifiedLoginChannel->OpenWebview.Add(*this, [this] { OpenWebview(); });
    unifiedLoginChannel->CloseWebview.Add(*this, [this] { CloseWebview(); });
    unifiedLoginChannel->KelmoOriginalLoaded.Add(*this, [this] { RegisterBus(); });
    unifiedLoginChannel->SendUsersToWeb.Add(*this, [this] { SendUsersToWeb(); });
}

void UnifiedLoginWebview::OnDisabled() {
    unifiedLoginChannel->OpenWebview.Remove(*this);
    unifiedLoginChannel->CloseWebview.Remove(*this);
    unifiedLoginChannel->KelmoOriginalLoaded.Remove(*this);
    unifiedLoginChannel->SendUsersToWeb.Remove(*this);
}

// ---- the page ----

void UnifiedLoginWebview::OpenWebview() {
    if (!webView) return unifiedLoginChannel->LoadKelmoOriginal();  // which has login screens of its own
    const Platform& platform = node->stage.Shared<Platform>();
    KelmoConfiguration configuration(platform.resources, platform.preferences, platform.device, settings);
    configuration.SetTablet(DeviceDetection::isTablet(platform.device->facts.display));
    unifiedLoginChannel->user_agent = configuration.UserAgent();
    unifiedLoginChannel->device_id = configuration.DeviceId_b64();
    webView->SetUserAgent(configuration.UserAgent());
    StopListening();  // it may be open already
    webView->pageFinished.Add(*this, [this](int status, const std::string&) { OnPageFinished(status); });
    webView->messageReceived.Add(*this, [this](const Engine::PageMessage& message) { OnMessage(message); });
    webView->mayClose = [] { return false; };  // there is nothing behind it yet

    const KelmoLocale& locale = unifiedLoginChannel->Locale;
    TextMap query;
    if (locale != KelmoLocale::Unknown) query["set_locale"] = locale.Name;
    if (!unifiedLoginChannel->username.empty()) query["username"] = std::exchange(unifiedLoginChannel->username, "");
    url = settings->webLoginHost + Make<KelmoURLConfiguration>(platform.resources)->webLogin;
    if (!query.IsEmpty()) url += "?" + Engine::ToQuery(query);
    webView->Load(url);
    webView->Show();
}

void UnifiedLoginWebview::StopListening() {
    webView->pageFinished.Remove(*this);
    webView->messageReceived.Remove(*this);
}

void UnifiedLoginWebview::CloseWebview() {
    if (!webView) return;
    StopListening();
    webView->Close();
    webView = nullptr;
    if (kelmo) kelmo->SetActive(true);
}

void UnifiedLoginWebview::OnPageFinished(int status) {
    Log().Debug("the login page has answered with status {0}", status);
    if (status < 0) return GoOnWithoutPage();
    const bool isThere = status >= 200 && status < 400;
    kelmo->SetActive(false);  // nobody sees him move behind the page
    withoutNetwork->node->SetActive(!isThere);
    if (nextTry) nextTry->Stop();
    if (!isThere) {  // no network, or a server that starts or is in trouble: the page comes as soon as it can
        webView->Hide();
        nextTry = Animate().Wait(2).Call([this] { TryAgain(); });
        return;
    }
    webView->Show();
    if (unifiedLoginChannel->shouldSendUsers && !javascriptAdded) AddMigrationScript();
}

void UnifiedLoginWebview::GoOnWithoutPage() {
    withoutNetwork->node->SetActive(false);
    CloseWebview();
    node->stage.Shared<Platform>().webView = nullptr;  // after a logout, nobody waits for it again
    OpenWebview();
}

void UnifiedLoginWebview::TryAgain() {
    if (webView) webView->Load(url);
}

bool UnifiedLoginWebview::IsLoginHost(const std::string& address) const {
    const auto page = Engine::ParseUrl(address), host = Engine::ParseUrl(settings->webLoginHost);
    if (!page || !host || page->Origin() != host->Origin()) return false;
    return page->scheme == "https" || page->host == "127.0.0.1" || page->host == "localhost";
}

void UnifiedLoginWebview::OnMessage(const Engine::PageMessage& message) {
    Log().Info("message from webview: {0}", message.path);
    if (!IsLoginHost(message.sender)) return Log().Error("A page that is not the login page sends messages");
    if (message.path == "migration-done") webView->Load(url);
    if (message.path == "external/redirect")
        if (const std::string* const address = message.arguments.Find("url"))
            node->stage.Shared<Platform>().device->OpenUrl(*address);
    if (message.path == "oauth2/code") TakeCode(message.arguments);
}

void UnifiedLoginWebview::TakeCode(const Engine::TextMap& arguments) {
    if (const std::string* const code = arguments.Find("code"))
        unifiedLoginChannel->auth_code = authCodeModel->auth_code = *code;
    if (const std::string* const locale = arguments.Find("locale")) authCodeModel->locale = *locale;
    if (const std::string* const isGuest = arguments.Find("is_guest_user"))
        authCodeModel->is_guest_user = Engine::EqualIgnoringCase(*isGuest, "true");
    const std::string* const product = arguments.Find("product_name");
    if (product && *product == "kelmo") unifiedLoginChannel->LoadKelmoOriginal();
    if (!product || *product != "kelmo_junior") return;
    if (const KelmoLocale locale = KelmoLocale::FromName(authCodeModel->locale); locale != KelmoLocale::Unknown)
        unifiedLoginChannel->Locale = locale;
    unifiedLoginChannel->LoadKelmoJunior();
}

// ---- the main edition ----

void UnifiedLoginWebview::RegisterBus() { ObjectGraph::main->Get<Bus>()->Register(*this); }

void UnifiedLoginWebview::WorkflowReady(bool) {
    const Ref<AuthCodeModel> code = std::exchange(authCodeModel, Make<AuthCodeModel>());
    if (!code->auth_code.empty()) ObjectGraph::main->Get<Bus>()->Publish(LoginSignals::cmd_AuthCode, code);
    node->stage.scenes.Unload("scene_app_loader");
}

// ---- accounts of earlier versions ----

void UnifiedLoginWebview::AddMigrationScript() {
    static constexpr const char* script = R"(
        window.vitrakMigrateShortcutTokens = async function (access_tokens) {
            for (const token of access_tokens)
                await fetch(location.origin + '/vitrak/migrate-shortcut', {method: 'POST',
                    headers: {'Content-Type': 'application/json', 'Authorization': 'Bearer ' + token}}).catch(() => {});
            location.href = 'kelmo://migration-done';
        };)";
    webView->Evaluate(script, Guarded(*this, [this](bool success) {
        Log().Info(success ? "JavaScript function injected successfully." : "JavaScript injection failed.");
        if (!success) return;
        javascriptAdded = true;
        SendUsersToWeb();
    }));
}

void UnifiedLoginWebview::SendUsersToWeb() {
    if (!webView || !javascriptAdded || unifiedLoginChannel->usersData.empty())
        return;  // one of the two is still to come
    Json tokens = Json::array();
    for (const Ref<BaseUser>& user : std::exchange(unifiedLoginChannel->usersData, {}))
        if (user->token && !user->token->access_token.empty())
            tokens.push_back(user->token->access_token);
        else
            Log().Error("unified login channel doesn't have a token");
    const std::string host = ToText(Json(Engine::ParseUrl(settings->webLoginHost)->Origin()));
    webView->Evaluate("if (location.origin === " + host + ") vitrakMigrateShortcutTokens(" + ToText(tokens) + ")");
}

}  // namespace Kelmo
