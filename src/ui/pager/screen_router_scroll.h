// A pager whose pages are screens. The one that it comes to rest on gets its model anew.
#pragma once

#include "navigation/router.h"
#include "ui/pager/scroll_snapper.h"

namespace Kelmo::Nautilo {

class ScreenRouterScroll : public BehaviourV2 {
    DESCRIBED
public:
    void AddScreen(const Ref<Route>&);
    void SetScreenIndex(int index) { snapper->SnapToIndex(index); }

private:
    void AfterAwake() override;
    void OnScreenFocus(int index);

    Ref<Router> router;
    Ref<ScrollRectPro> scroll;  // these two are those of its own node
    Ref<ScrollSnapper> snapper;
    std::vector<Ref<Route>> routes;
};

}  // namespace Kelmo::Nautilo
