// The chest of a jackpot, and the coins around it.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/animation/particle_system.h"
#include "engine/text/text.h"
#include "ui/buttons/kelmo_content.h"

namespace Kelmo {

// Its animations get "showerCoins", and that of the body "GrowState" as well.
class Chest : public BehaviourV2 {
    DESCRIBED
public:
    void Reset();
    void GrowChest(int state);
    void ShowerCoins() { SetShower(true); }

private:
    void SetShower(bool);

    Ref<Animator> chestAnimator, chestArmLeft, chestArmRight, chestLegs;
    int currentState = 0;
};

// Pulls the coins of an emitter to its own place, and counts those that arrive.
class ParticleSucker : public Component {
    DESCRIBED
public:
    void InitTarget(const Ref<KelmoContent>& shown) { content = shown; }

    Ref<ParticleSystem> pSys;
    float attraction = 2;  // world units a second
    int counter = 0;

private:
    void OnLateUpdate(float seconds) override;

    Ref<KelmoContent> content;
};

class CoinAmountText : public Component {
    DESCRIBED
public:
    void SetCoinText(int);
    void IncreaseCoinText() { SetCoinText(amount + 1); }
    void Reset() { Start(CountDown()); }  // to zero, in ten steps

private:
    void OnStarted() override { SetCoinText(amount); }
    Routine CountDown();

    Ref<Text> txtCoinAmount;
    int amount = 0;
};

class CoinEmitter : public Component {
    DESCRIBED
public:
    Ref<ParticleSystem> coinParticleSystem;
};

// The particles of its node begin as far from it as the node is wide.
class ParticleEdgeShapeSizeMatcher : public Component {
    DESCRIBED
    void OnStarted() override { node->Get<ParticleSystem>()->radius = node->RealSize().x; }
};

// Lets an animation emit from one emitter or two.
class particlehelper : public Component {
    DESCRIBED
public:
    void Kickparticles();

private:
    Ref<ParticleSystem> Parsnip, Parsnip2;
    int Parsnipamount = 0, Parsnipamount2 = 0;
};

}  // namespace Kelmo
