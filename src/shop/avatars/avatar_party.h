// What happens when a child buys the avatar that it has saved for: coins fly to its price, the light goes on, and the
// avatar jumps through confetti. A tap anywhere brings all of it to its end.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "engine/animation/particle_system.h"
#include "home/avatar_tile/generic_coins_counter.h"
#include "ui/avatars/avatar_ui.h"

namespace Kelmo {

class AvatarParty : public BehaviourV2 {
    DESCRIBED
public:
    struct Purchase {
        int coinsBefore = 0, coinsAfter = 0;
        std::function<void(int coins)> showCoins;
        std::function<void()> goOn;  // says what the child can do now
    };
    void Begin(const Purchase&);

private:
    void OnUpdate(float) override;
    void OnDisabled() override;

    Sequence& FlightOf(int coin);
    void TurnLightOn();
    void Cheer();

    Ref<GenericCoinsCounter> counter;
    Ref<Node> price, sun, light;
    Ref<ListBuilder> coins;
    Ref<App::Avatars::AvatarUI> avatar;
    Ref<ParticleSystem> strips, dots;
    Ref<Sequence> party;
};

}  // namespace Kelmo
