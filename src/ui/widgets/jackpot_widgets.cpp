#include "ui/widgets/jackpot_widgets.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(Chest,
    property<&T::chestAnimator, &T::chestArmLeft, &T::chestArmRight, &T::chestLegs>(),
    on<&T::Reset>("cmd://jackpot/room-reset-chest"),
    on<&T::GrowChest>("cmd://jackpot/room-grow-chest"),
    on<&T::ShowerCoins>("cmd://jackpot/coin-shower"))
DESCRIBE(ParticleSucker, property<&T::pSys, &T::attraction, &T::content>())
DESCRIBE(CoinAmountText, child<&T::txtCoinAmount>(), action<&T::IncreaseCoinText, &T::Reset>())
DESCRIBE(CoinEmitter, property<&T::coinParticleSystem>())
DESCRIBE(ParticleEdgeShapeSizeMatcher)
DESCRIBE(particlehelper,
    property<&T::Parsnip, &T::Parsnip2, &T::Parsnipamount, &T::Parsnipamount2>(),
    action<&T::Kickparticles>())

// ---- the chest ----

static constexpr const char *SHOWER_COINS = "showerCoins", *GROW_STATE = "GrowState";

void Chest::SetShower(bool on) {
    for (const Ref<Animator>& limb : {chestArmLeft, chestArmRight, chestLegs, chestAnimator})
        limb->SetBool(SHOWER_COINS, on);
}

void Chest::Reset() {
    logger->Debug("RESET chest animations");
    SetShower(false);
    chestAnimator->SetInt(GROW_STATE, currentState = 0);
}

void Chest::GrowChest(int state) {
    logger->Debug("Chest Animation state: {0}", state);
    if (std::exchange(currentState, state) != state) chestAnimator->SetInt(GROW_STATE, state);
}

// ---- coins ----

void ParticleSucker::OnLateUpdate(float seconds) {
    if (!pSys) return;
    const Vec2 here = node->StagePosition().Flat();
    const Vec2 target = pSys->staysOnStage ? here : pSys->node->ToStage().Inverse() * here;
    const float step = attraction * worldUnit * seconds;
    const int before = counter;
    for (Particle& coin : pSys->particles) {
        const Vec2 way = target - coin.position;
        coin.position = way.Length() <= step ? target : coin.position + way * (step / way.Length());
    }
    const auto hasArrived = [&](const Particle& coin) { return (target - coin.position).Length() < worldUnit; };
    counter += static_cast<int>(std::erase_if(pSys->particles, hasArrived));
    if (content && counter != before) content->ApplyModel(std::to_string(counter));
}

void CoinAmountText::SetCoinText(int coins) {
    amount = coins;
    txtCoinAmount->text = std::to_string(amount);
}

Routine CoinAmountText::CountDown() {
    for (float share = 1; share >= 0;) {
        share -= 0.1f;
        txtCoinAmount->text = std::to_string(static_cast<int>(static_cast<float>(amount) * std::max(share, 0.0f)));
        co_await Seconds(0.3f);
    }
    amount = 0;
}

void particlehelper::Kickparticles() {
    Parsnip->Emit(Parsnipamount);
    if (Parsnip2) Parsnip2->Emit(Parsnipamount2);
}

}  // namespace Kelmo
