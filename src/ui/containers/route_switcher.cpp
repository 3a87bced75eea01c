/*
 * Keeps one entry per route hash and shows the screen of the current route. An entry without a
 * screen is still being made: applying its route again replaces the route and the callbacks, and
 * OnLoaded settles what becomes of the screen. Content may come later than the screen, through
 * WhenLoaded or WhenGivenUp.
 */
#include "ui/containers/route_switcher.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RouteSwitcher, inject<&T::router>(), property<&T::container>())

void RouteSwitcher::ApplyRoute(const Ref<Route>& route, Callback onLoad, Callback otherwise) {
    // Needs the old currentRoute, so it comes before the assignment.
    HideOthers(route.Get());
    currentRoute = route;
    if (!route) return;
    const auto [found, isNew] = loadedRoutes.try_emplace(route->RouteHash());
    LoadedRoute& loaded = found->second;
    loaded.route = route;
    loaded.onLoad = std::move(onLoad);
    loaded.otherwise = std::move(otherwise);
    // Load may fail before it returns, and OnFailed then removes the entry, so loaded is not
    // touched afterwards.
    if (isNew) return Load(route);
    if (!loaded.screen) return;
    if (!loaded.screen->IsSwitchedOn()) BeginDrift();
    loaded.screen->SetActive(true);
    // Read before Refresh, which may change the entry. A screen that has had content counts as
    // loaded even while its new model is awaited.
    const bool isComplete = loaded.isComplete;
    router->Refresh(route);
    if (isComplete || !route->isWaiting) WhenLoaded(*route);
}

void RouteSwitcher::BeginDrift() const {
    if (const Ref<Drift> drift = node->Get<Drift>()) drift->Begin(side);
}

void RouteSwitcher::HideOthers(const Route* shown) {
    if (!currentRoute || (shown && IsCurrent(*shown))) return;
    const auto found = loadedRoutes.find(currentRoute->RouteHash());
    if (found != loadedRoutes.end() && found->second.screen) found->second.screen->SetActive(false);
}

void RouteSwitcher::Load(const Ref<Route>& route) {
    // The router may answer after the switcher is gone; the new screen is then unloaded through
    // the captured router.
    const Weak<RouteSwitcher> self = Ref<RouteSwitcher>(*this);
    router->Instantiate(
        route,
        [self, route, router = router](const Ref<Node>& screen) {
            if (self.Get()) return self.Get()->OnLoaded(route, screen);
            router->Unload(*route);
        },
        [self, route] {
            if (self.Get()) self.Get()->OnFailed(*route);
        });
}

void RouteSwitcher::OnLoaded(const Ref<Route>& route, const Ref<Node>& screen) {
    if (!IsCurrent(*route)) {
        loadedRoutes.erase(route->RouteHash());
        return router->Unload(*route);
    }
    LoadedRoute& loaded = loadedRoutes[route->RouteHash()];
    loaded.screen = screen;
    screen->SetParent(container ? *container : *node);
    BeginDrift();
    if (loaded.route != route) router->Refresh(loaded.route);  // it has been applied again meanwhile
    if (!loaded.route->isWaiting) WhenLoaded(*loaded.route);
}

void RouteSwitcher::WhenLoaded(const Route& route) {
    const auto found = loadedRoutes.find(route.RouteHash());
    if (found == loadedRoutes.end() || !found->second.screen) return;
    LoadedRoute& loaded = found->second;
    loaded.isComplete = true;
    loaded.otherwise = nullptr;
    // Taken out before the call, so that it runs once and may itself apply another route. If the
    // screen is hidden by now, it is dropped.
    const Callback onLoad = std::exchange(loaded.onLoad, nullptr);
    if (onLoad && IsCurrent(route)) onLoad();
}

// The entry and its screen stay, so content that comes later still completes them, though without
// a callback.
void RouteSwitcher::WhenGivenUp(const Route& route) {
    if (!IsCurrent(route)) return;
    LoadedRoute& loaded = loadedRoutes[route.RouteHash()];
    loaded.onLoad = nullptr;
    if (const Callback otherwise = std::exchange(loaded.otherwise, nullptr)) otherwise();
    onGivenUp();
}

void RouteSwitcher::OnFailed(const Route& route) {
    // Taken out first, so that the callback can apply the same route again and start a new load.
    const auto entry = loadedRoutes.extract(route.RouteHash());
    if (!IsCurrent(route)) return;
    currentRoute = nullptr;
    if (entry && entry.mapped().otherwise) entry.mapped().otherwise();
}

// ---- what is no longer needed ----

void RouteSwitcher::UnloadRoute(const Route& route) {
    const auto found = loadedRoutes.find(route.RouteHash());
    if (found == loadedRoutes.end() || !found->second.screen) return;  // OnLoaded decides on one that is being made
    found->second.screen->SetActive(false);  // at once: whoever comes next may want the keyboard
    // This drops the entry's reference to the route, so the caller has to hold its own, as
    // UnloadCurrentRoute does.
    loadedRoutes.erase(found);
    router->Unload(route);
}

void RouteSwitcher::UnloadCurrentRoute() {
    if (const Ref<Route> route = std::exchange(currentRoute, nullptr)) UnloadRoute(*route);
}

void RouteSwitcher::UnloadCachedRoutes() {
    std::erase_if(loadedRoutes, [this](const auto& entry) {
        const LoadedRoute& loaded = entry.second;
        if (!loaded.screen || IsCurrent(*loaded.route)) return false;
        router->Unload(*loaded.route);
        return true;
    });
}

void RouteSwitcher::UnloadRoutes() {
    currentRoute = nullptr;
    if (!router) return;  // the whole scene ends
    // The map is emptied before the first Unload, so a call back into this object finds no
    // entries.
    for (const auto& [hash, loaded] : std::exchange(loadedRoutes, {})) router->Unload(*loaded.route);
}

}  // namespace Kelmo
