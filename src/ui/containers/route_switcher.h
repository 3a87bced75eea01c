// Shows one routed screen at a time inside another one, such as the tabs of the home screen or the questions of a
// mission. Those that it has shown are kept, and appear again at once.
//
//     switcher->ApplyRoute(route, [this] { Begin(); }, [this] { ShowFallback(); });
#pragma once

#include "navigation/drift.h"
#include "navigation/router.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo {

class RouteSwitcher : public BehaviourV2, public IRouteHost {
    DESCRIBED
public:
    using Callback = std::function<void()>;

    // Null shows nothing. One of the callbacks is called: once the screen is there with its content, or when it cannot
    // be had. When another route is applied before that, neither is.
    void ApplyRoute(const Ref<Route>&, Callback onLoad = nullptr, Callback otherwise = nullptr);
    Drift::From side = Drift::From::Right;  // from which the next one comes, where this node is marked to drift
    void HideCurrentRoute() { ApplyRoute(nullptr); }
    void ReloadCurrentRoute() { ApplyRoute(currentRoute); }  // gives the screen its model anew

    void UnloadRoute(const Route&);
    void UnloadCurrentRoute();
    void UnloadCachedRoutes();  // all but the current one
    void UnloadRoutes() override;

    const Ref<Route>& CurrentRoute() const { return currentRoute; }
    Event<> onGivenUp;  // on the content of the current route, which may never come

private:
    struct LoadedRoute {
        Ref<Route> route;
        Ref<Node> screen;  // null while it is being made
        bool isComplete = false;  // it has had content
        Callback onLoad, otherwise;
    };

    void OnDestroyed() override { UnloadRoutes(); }
    void WhenLoaded(const Route&) override;
    void WhenGivenUp(const Route&) override;
    bool IsCurrent(const Route& route) const { return currentRoute && currentRoute->RouteHash() == route.RouteHash(); }
    void HideOthers(const Route* shown);
    void BeginDrift() const;
    void Load(const Ref<Route>&);
    void OnLoaded(const Ref<Route>&, const Ref<Node>& screen);
    void OnFailed(const Route&);

    Ref<Router> router;
    Ref<Node> container;  // this node, unless told otherwise
    Ref<Route> currentRoute;
    std::map<std::string, LoadedRoute> loadedRoutes;  // by their hash
};

}  // namespace Kelmo
