// After the last balloon: on to the list, or a rematch where there can be one.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "core/i18n/babel.h"
#include "engine/animation/animator.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::App::SplashBattle {

class NextModal : public BehaviourV2 {
    DESCRIBED
public:
    void Enable();
    void Disable() { node->SetActive(false); }

private:
    void OnEnabled() override;
    void NextClicked();
    void WhenBattleIsWaiting(const Ref<BattleItemModel>&);

    Ref<Babel> babel;
    Ref<SplashBattleState> state;

    Ref<KelmoButtonContent> nextButton, rematchButton;
};

}  // namespace Kelmo::App::SplashBattle
