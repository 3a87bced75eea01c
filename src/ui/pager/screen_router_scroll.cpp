#include "ui/pager/screen_router_scroll.h"

#include <algorithm>

namespace Kelmo::Nautilo {

DESCRIBE(ScreenRouterScroll, inject<&T::router>())

void ScreenRouterScroll::AfterAwake() {
    scroll = node->Get<ScrollRectPro>();
    snapper = node->Get<ScrollSnapper>();
    snapper->onChildSnapIndex.Add(*this, [this](int index) { OnScreenFocus(index); });
}

void ScreenRouterScroll::AddScreen(const Ref<Route>& route) {
    const Router::Created place = Guarded(*this, [this](const Ref<Node>& screen) {
        screen->preferred.x = node->RealSize().x;
        screen->SetParent(*scroll->content);
    });
    if (!router->TryReapplyRoute(route, place)) router->Instantiate(route, place);
    if (std::ranges::count(routes, route) == 0) routes.push_back(route);
}

void ScreenRouterScroll::OnScreenFocus(int index) {
    if (index >= 0 && index < std::ssize(routes)) router->Refresh(routes[index]);
}

}  // namespace Kelmo::Nautilo
