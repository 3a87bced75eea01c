// Opens tabs for those who know only their names: the shop as a screen of its own, the others on the older stack.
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
    void WhenNavigationTabbed(const std::string& name);

    Ref<NavigationStackV2> navStack;
    Ref<KelmoURLConfiguration> urls;
};

}  // namespace Kelmo
