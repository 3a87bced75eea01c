// Shows the login page, and hands the code that it gives to the edition that starts. The page is trusted only as long
// as it is that of the configured host.
#pragma once

#include "account/login/login_manager.h"
#include "account/login/unified_login_channel.h"
#include "app/loader/without_network.h"
#include "core/config/kelmo_configuration.h"
#include "engine/webview/web_view.h"

namespace Kelmo {

class UnifiedLoginWebview : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { CloseWebview(); }

    void OpenWebview();
    void CloseWebview();
    void StopListening();
    void OnPageFinished(int status);
    void GoOnWithoutPage();
    void TryAgain();
    void OnMessage(const Engine::PageMessage&);
    void TakeCode(const Engine::TextMap& arguments);
    bool IsLoginHost(const std::string& address) const;

    void AddMigrationScript();
    void SendUsersToWeb();
    void RegisterBus();
    void WorkflowReady(bool);

    Ref<UnifiedLoginChannel> unifiedLoginChannel;
    Ref<Engine::WebView> webView;
    Ref<Node> kelmo;                     // what stands there until the page comes
    Ref<WithoutNetwork> withoutNetwork;  // and while it cannot
    Ref<Sequence> nextTry;
    Ref<BuildSettings> settings;
    Ref<AuthCodeModel> authCodeModel;
    std::string url;
    bool javascriptAdded = false;
};

}  // namespace Kelmo
