// Tells a child that its parents still have to choose a provider.
#pragma once

#include "core/behaviour_v2.h"
#include "home/player/orvanta_home_model.h"

namespace Kelmo::App::Mission {

namespace LexoraSignals {
inline constexpr Command<> cmd_Lexora_Choose_Provider{"cmd://lexora/choose/provider"};
}

class LexoraWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    void LexoraShowChooseProviderScreen();
    void OnTrainerCategoryListNavigation();

private:
    Ref<OrvantaHomeModel> homeModel;
};

}  // namespace Kelmo::App::Mission
