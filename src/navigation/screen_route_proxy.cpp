#include "navigation/screen_route_proxy.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ScreenRouteProxy,
    inject<&T::screenHUD>(),
    inject<&T::effectScreen>("effectScreenStack"),
    property<&T::screenRouter, &T::routerInstance>(),
    on<&T::LoadScreen>(ScreenStackSignals::cmd_LoadScreen),
    on<&T::LoadEffectScreen>(ScreenStackSignals::cmd_LoadEffectScreen),
    on<&T::RemoveEffectScreen>(ScreenStackSignals::cmd_RemoveEffectScreen),
    on<&T::LoadScreens>(ScreenStackSignals::cmd_LoadScreens),
    on<&T::ReplaceScreen>(ScreenStackSignals::cmd_ReplaceScreen))

void ScreenRouteProxy::LoadEffectScreen(const Ref<Route>& route) {
    route->localStack = effectScreen;
    screenRouter->OnLoadScreen(route);
}

void ScreenRouteProxy::RemoveEffectScreen(const Ref<Route>& route) { screenRouter->UnloadScreen(route); }

void ScreenRouteProxy::LoadScreens(const Ref<Routes>& routes) {
    static constexpr const char* transaction = "txn://load/screens";
    screenHUD->BeginTransaction(transaction);
    screenRouter->OnLoadScreens(*routes, [hud = screenHUD] { hud->EndTransaction({transaction}); });
}

void ScreenRouteProxy::KillScreensUntil(const Route& route) {
    bool isGone = false;
    while (!isGone && ActiveRoute()) {
        isGone = ActiveRoute()->RouteHash() == route.RouteHash();
        screenRouter->ForcePopScreen();
    }
}

}  // namespace Kelmo
