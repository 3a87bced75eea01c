// For who has played first: a balloon fills for the one who is challenged.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "core/i18n/babel.h"
#include "engine/animation/particle_system.h"
#include "mission/question/mission_screen.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::App::SplashBattle {

class BattleHalfTimeScreen : public BehaviourV2, public Mission::IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload&, const Ref<Mission::MissionContext>&) override;

private:
    void OnUpdate(float) override;

    Ref<Babel> babel;
    Ref<SplashBattleState> state;

    Ref<Text> baloonText;
    Ref<ParticleSystem> particles;
    Ref<KelmoButtonContent> button;
    std::size_t dropsBefore = 0;
};

// Puts a ground behind it.
class BattleHalfTimeScreenProxy : public Component, public Mission::IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<Mission::MissionContext>& context) override {
        screen->ApplyModel(model, context);
    }

private:
    Ref<BattleHalfTimeScreen> screen;
};

// A pause with a button to go on.
class SplashBattleMiddleScreen : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;  // by when its button has been created

    Ref<Babel> babel;
    Ref<KelmoButtonContent> continueButton;
};

}  // namespace Kelmo::App::SplashBattle
