// Lets every feature reach the router by publishing a route. Also keeps the effect screens, which lie above all others.
#pragma once

#include "navigation/screen_router.h"
#include "net/hud/screen_hud.h"

namespace Kelmo {

class ScreenRouteProxy : public BehaviourV2 {
    DESCRIBED
public:
    Ref<Route> ActiveRoute() const { return screenRouter->CurrentRoute(); }
    void KillScreensUntil(const Route&);  // this one included
    void RefreshScreenWithNewModel(const Ref<Route>& route) { routerInstance->Refresh(route); }

private:
    void LoadScreen(const Ref<Route>& route) { screenRouter->OnLoadScreen(route); }
    void LoadEffectScreen(const Ref<Route>&);
    void RemoveEffectScreen(const Ref<Route>&);
    void LoadScreens(const Ref<Routes>&);
    void ReplaceScreen(const Ref<Route>& route) { screenRouter->OnReplaceScreen(route); }

    Ref<ScreenHUD> screenHUD;
    Ref<ScreenStack> effectScreen;
    Ref<ScreenRouter> screenRouter;
    Ref<Router> routerInstance;
};

}  // namespace Kelmo
