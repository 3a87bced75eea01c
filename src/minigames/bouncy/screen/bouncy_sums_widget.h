// The way from the home to bouncy sums.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "navigation/route.h"

namespace Kelmo::BouncySums {

class BouncySumsWidget : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<RouteModel>& route) { multiplicationRoute = route; }
    void WhenClicked();

private:
    void AfterAwake() override;
    void OnEnabled() override { gameTitle->text = babel->GetText("BOUNCY SUMS"); }

    Ref<Babel> babel;
    Ref<Text> gameTitle;
    Ref<RouteModel> multiplicationRoute;
};

}  // namespace Kelmo::BouncySums
