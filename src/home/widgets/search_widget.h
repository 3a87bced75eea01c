// A magnifying glass, where there is something to search.
#pragma once

#include "core/behaviour_v2.h"
#include "home/content/home_models.h"

namespace Kelmo {

class SearchWidget : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { EnableSearchBar(); }
    void ReceiveHome(const Ref<App::Mission::StudentHomeModelV3>& model) { home = model; }
    void EnableSearchBar() { searchIcon->SetActive(home && home->search); }

    Ref<Node> searchIcon;
    Ref<App::Mission::StudentHomeModelV3> home;
};

}  // namespace Kelmo
