#include "navigation/screen_router.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/closes_first.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ScreenRouter,
    singletonModule(),
    inject<&T::isTablet>("isTablet"),
    inject<&T::device, &T::preferences>(),
    property<&T::router, &T::screenStack>(),
    providesSingleton<&T::ProvideRouter>(),
    providesSingleton<&T::ProvideScreenRouter>(),
    on<&T::PopScreen>(ScreenStackSignals::cmd_Back),
    on<&T::GoBackToScreen>(ScreenStackSignals::cmd_BackTo))

void ScreenRouter::AfterAwake() { graph->RegisterModule(Ref<Object>(*this)); }

// ---- forward ----

void ScreenRouter::OnLoadScreen(const Ref<Route>& route) { LoadScreen(route, nullptr); }

void ScreenRouter::LoadScreen(const Ref<Route>& route, const std::function<void()>& otherwise) {
    const Ref<Route> top = CurrentRoute();
    if (route && route->clear_stack && !(top && top->outlastsClearing)) ClearStack(0);
    if (route && route->reapply_model && router->TryReapplyRoute(route)) return;
    const auto created = Guarded(*this, [this, route](const Ref<Node>& instance) {
        const auto show = Guarded(*this, [this, route, instance] {
            if (instance) Show(route, instance);
        });
        const Ref<NautiloTransitions>& transitions = StackOf(*route).transitionsList;
        transitions ? transitions->TransitionIn(route->transitionIn, *instance, show) : show();
    });
    router->Instantiate(route, created, otherwise);
}

void ScreenRouter::Show(const Ref<Route>& route, const Ref<Node>& instance) {
    ScreenStack& stack = StackOf(*route);
    const Ref<Route> top = CurrentRoute();
    const bool goesBelow = top && top->staysOnTop;
    stack.Push(*instance, goesBelow && &stack == &StackOf(*top));
    if (!route->ignoreLocalStackBack) routeStack.insert(routeStack.end() - goesBelow, route);
    CheckAndSetOrientation(stack.Current());
}

ScreenStack& ScreenRouter::StackOf(const Route& route) const {
    return route.localStack.Get() ? *route.localStack.Get() : *screenStack;
}

// The old screen stays until the new one is there.
void ScreenRouter::OnReplaceScreen(const Ref<Route>& route) {
    route->AlsoWhenInstantiated(Guarded(*this, [this] {
        if (!routeStack.empty()) Pop(true);
    }));
    OnLoadScreen(route);
}

void ScreenRouter::OnLoadScreens(const Routes& routes, std::function<void()> done) {
    if (!routes.routes.empty()) LoadNext(routes.routes, done);
}

void ScreenRouter::LoadNext(std::span<const Ref<Route>> routes, const std::function<void()>& done) {
    const std::vector<Ref<Route>> rest(routes.begin() + 1, routes.end());
    const std::function<void()> goOn = Guarded(*this, [this, rest, done] { LoadNext(rest, done); });
    routes.front()->AlsoWhenInstantiated(rest.empty() ? done : goOn);
    LoadScreen(routes.front(), done);
}

// ---- back ----

void ScreenRouter::Pop(bool silent) {
    const Ref<Route> route = routeStack.back();
    routeStack.pop_back();
    const auto unload = [router = router, route] {
        if (router) router->Unload(*route);
    };
    StackOf(*route).Pop(*route, unload, 1, silent);
}

void ScreenRouter::PopScreen() {
    if (routeStack.empty()) return;
    ScreenStack& stack = StackOf(*routeStack.back());
    const Ref<IScreen> screen = stack.Current();
    const auto* const back = dynamic_cast<IScreenBack*>(screen.Get());
    if (back && back->IsBackDisabled())
        logger->Info("Back callback ignored");
    else
        Pop(ScreenStack::IsOverlay(screen));
    CheckAndSetOrientation(stack.Current());
}

void ScreenRouter::ForcePopScreen() {
    if (!routeStack.empty()) Pop(false);
}

void ScreenRouter::ClearStack(std::size_t stackCountLeft) {
    while (routeStack.size() > stackCountLeft) Pop(false);
}

void ScreenRouter::GoBackToScreen(const std::string& href_type) {
    const auto isThere = [&] { return routeStack.back()->route->href_type == href_type; };
    if (routeStack.empty())
        return logger->Error("Routestack is 0: Calling GoBackToScreen {0} only works on exisiting stack", href_type);
    while (routeStack.size() > 1 && !isThere()) Pop(false);
    if (!isThere())
        logger->Error("Popped all the screens while trying to find {0}. Make sure the href_type is in the stack when "
                      "calling ScreenStackSignals.BackTo", href_type);
}

void ScreenRouter::UnloadScreen(const Ref<Route>& route) {
    if (RouteInstanceExists(*route))
        return logger->Error("Unloading a screen in the route stack is not supported at the moment, use pop");
    router->Unload(*route);
}

bool ScreenRouter::RouteInstanceExists(const Route& route) const {
    return std::ranges::any_of(routeStack, [&](const Ref<Route>& at) { return at->RouteHash() == route.RouteHash(); });
}

bool ScreenRouter::RouteHrefTypeExists(const Route& route) const {
    const std::string address = route.RouteTemplateAddress();
    return std::ranges::any_of(routeStack, [&](const Ref<Route>& at) { return at->RouteTemplateAddress() == address; });
}

// ---- the device ----

void ScreenRouter::OnUpdate(float) {
    if (!node->stage.keyboard.WentDown(Key::Back)) return;
    if (const Ref<IScreen> top = GetCurrentScreen())
        for (const Ref<IClosesFirst>& open : top->root()->GetAllBelow<IClosesFirst>())
            if (open->CloseFirst()) return;
    PopScreen();
}

void ScreenRouter::OnAppPaused(bool on) {
    if (on || routeStack.empty()) return;
    const Ref<IScreen> screen = GetCurrentScreen();
    if (auto* resumed = dynamic_cast<IScreenAppResume*>(screen.Get())) resumed->OnAppResume();
}

std::string ScreenRouter::GetScreenOrientation() const { return preferences->Text("screen_orientation", "portrait"); }

static const char* NameOf(ScreenOrientation orientation) {
    return orientation == ScreenOrientation::Landscape ? "landscape" : "portrait";
}

void ScreenRouter::CheckAndSetOrientation(const Ref<IScreen>& screen) {
    if (!screen || ScreenStack::IsOverlay(screen)) return;
    const std::string preferred = GetScreenOrientation();
    const auto* const wish = dynamic_cast<IScreenOrientation*>(screen.Get());
    if (wish && !(isTablet && NameOf(wish->orientation()) == preferred)) return Turn(wish->orientation());

    const bool toLandscape = preferred == "landscape";
    if (device->facts.display.IsLandscape() == toLandscape) return;
    Turn(toLandscape ? ScreenOrientation::Landscape : ScreenOrientation::Portrait);
}

void ScreenRouter::Turn(ScreenOrientation orientation) {
    device->Turn(orientation == ScreenOrientation::Landscape);
    bus->DelayedPublish(ScreenStackSignals::cmd_ScaleScreen, std::string(NameOf(orientation)));
}

}  // namespace Kelmo
