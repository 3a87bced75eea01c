// Opens tabs for those who know only their names: the shop as a screen of its own, the home on the older stack, and the
// others at the foot of the child's screens.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/url_configuration.h"
#include "navigation/navigation_stack.h"

namespace Kelmo {

class StudentTabController : public BehaviourV2 {
    DESCRIBED
public:
    void SetNavigationFooterVisible(bool);

private:
    struct TabInfo {
        bool isInitialized = false;  // the older stack may have it
        std::function<void()> initCallback;  // opens it where it has not
    };

    void AfterAwake() override;
    void WhenNavigationTabbed(const std::string& name);
    void OpenShop();

    Ref<NavigationStackV2> navStack;
    Ref<KelmoURLConfiguration> urls;
    std::map<std::string, TabInfo> tabs;
};

}  // namespace Kelmo
