// The two headers that are only about coins.
#pragma once

#include "cardmission/rules/counting_sessions.h"
#include "engine/animation/particle_system.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::CardMission {

// A slot of the row: asleep until it has been earned.
class CoinReward : public Component {
    DESCRIBED
public:
    Ref<Picture> image;
    Ref<Node> label;
    Ref<Text> coinValue;
};

// A slot for each right answer, with the pile that is safe from there on.
class OneShotHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<OneShotHeaderModel>&);
    void IncreaseCount();  // lights the next slot

private:
    void AfterAwake() override;
    void OnDestroyed() override;
    void WhenProgressed(const Ref<OneShotHeaderModel>&);

    std::vector<Ref<CoinReward>> coinRewards;
    Ref<Sprite> colorizedMaterial, defaultMaterial;  // before it is earned, and after
    Ref<ParticleSystem> coinsParticle;
    Ref<Sequence> animation;
    int oneShotCount = 0;
};

class CoinOnlyHeaderModel : public Object {
    DESCRIBED
};

// Counts the coins of the runner.
class CoinOnlyHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<CoinOnlyHeaderModel>&) {}
    void ApplyModel_Increment() { coinAmount->text = std::to_string(++coins); }

private:
    void AfterAwake() override;

    Ref<CommandButton> closeButton;
    Ref<Text> coinAmount;
    int coins = 0;
};

}  // namespace Kelmo::App::CardMission
