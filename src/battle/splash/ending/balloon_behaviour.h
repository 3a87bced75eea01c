// A balloon on its way to the loser, who stands where its holder does.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::SplashBattle {

namespace EndScreenSignals {
inline constexpr Command<> cmd_EnableThrowing{"cmd://SplashBattle/EnableThrowing"};
inline constexpr Command<> cmd_Splash{"cmd://SplashBattle/Splash"};
}  // namespace EndScreenSignals

class BalloonBehaviour : public BehaviourV2 {
    DESCRIBED
public:
    void Splash() { bus->Publish(EndScreenSignals::cmd_Splash); }
    void Done() { node->Destroy(); }

private:
    void OnStarted() override;

    Ref<Animator> animator;
    Ref<Picture> Target1, Target2;
    std::vector<Color> skinColor, reflectColor;  // the last pair is never drawn
    int throwAnimationAmount = 12;               // likewise
};

// Beside the animator, for its calls.
class BalloonAnimationEvent : public Component {
    DESCRIBED
public:
    void Splash() { node->GetAbove<BalloonBehaviour>()->Splash(); }
    void Done() { node->GetAbove<BalloonBehaviour>()->Done(); }
};

}  // namespace Kelmo::App::SplashBattle
