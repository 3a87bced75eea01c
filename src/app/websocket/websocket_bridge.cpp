/*
 * Starts the websocket manager and passes logins on to it: a user with a token gives it that
 * token, no user empties it, and a user without a token changes nothing.
 */
#include "app/websocket/websocket_bridge.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(WebSocketBridge,
    singletonModule(),
    inject<&T::router>(),
    property<&T::manager>(),
    providesSingleton<&T::ProvideManager>(),
    on<&T::WhenUserChangedAll>(UserSignals::model_CurrentUser),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

void WebSocketBridge::AfterAwake() {
    // Has to come before any token, since connecting uses the strategy set in Init.
    manager->Init(router);
    graph->RegisterModule(Ref<Object>(*this));
}

void WebSocketBridge::WhenUserChangedAll(const Ref<BaseUser>& user) {
    if (user) return;
    logger->Info("Closing websocket becuase user is null");
    manager->SetAccessToken("");
}

void WebSocketBridge::WhenUserChanged(const Ref<BaseUser>& user) {
    if (user && user->token) manager->SetAccessToken(user->token->access_token);
}

}  // namespace Kelmo
