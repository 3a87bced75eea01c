// The way to the game in which monsters are fed.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "navigation/route.h"

namespace Kelmo {

class MonsterFeederWidget : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<RouteModel>&);
    void WhenClicked();

private:
    void AfterAwake() override;

    Ref<Babel> babel;
    Ref<Text> gameTitle;
    Ref<RouteModel> monsterFeederRoute;
};

}  // namespace Kelmo
