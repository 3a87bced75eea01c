// The way to every screen: shows routes one above the other, and goes back.
#pragma once

#include "engine/database/preferences.h"
#include "engine/device/device.h"
#include "navigation/router.h"
#include "navigation/screen_stack.h"

namespace Kelmo {

class ScreenRouter : public BehaviourV2 {
    DESCRIBED
public:
    void OnLoadScreen(const Ref<Route>&);
    void OnReplaceScreen(const Ref<Route>&);
    void OnLoadScreens(const Routes&, std::function<void()> done);  // `done` also when one of them cannot be made

    void PopScreen();  // unless the screen forbids it
    void ForcePopScreen();
    void Pop(bool silent);
    void GoBackToScreen(const std::string& href_type);
    void ClearStack(std::size_t stackCountLeft);
    void UnloadScreen(const Ref<Route>&);  // one that is on no stack

    Ref<IScreen> GetCurrentScreen() const { return screenStack->Current(); }
    Ref<Route> CurrentRoute() const { return routeStack.empty() ? nullptr : routeStack.back(); }
    bool RouteInstanceExists(const Route&) const;
    bool RouteHrefTypeExists(const Route&) const;

    void CheckAndSetOrientation(const Ref<IScreen>&);
    std::string GetScreenOrientation() const;  // as the child prefers it

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnAppPaused(bool on) override;

    void LoadScreen(const Ref<Route>&, const std::function<void()>& otherwise);
    void LoadNext(std::span<const Ref<Route>> routes, const std::function<void()>& done);
    void Show(const Ref<Route>&, const Ref<Node>& instance);
    ScreenStack& StackOf(const Route&) const;
    void Turn(ScreenOrientation);

    Ref<Router> ProvideRouter() { return router; }
    Ref<ScreenRouter> ProvideScreenRouter() { return *this; }

    bool isTablet = false;
    Ref<Device> device;
    Ref<Preferences> preferences;
    Ref<Router> router;
    Ref<ScreenStack> screenStack;
    std::vector<Ref<Route>> routeStack;
};

}  // namespace Kelmo
