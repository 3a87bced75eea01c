// The coins on the track, and their way to the counter.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/scene/node.h"

namespace Kelmo::Runner {

class ThreeWayQCoinManager : public Component {
    DESCRIBED
public:
    static constexpr float SPEED_POSITION = 70, SPEED_SCALE = 3.5f, TIME_TO_DESTROY = 4;

    void SetProperties(bool userOverride, float offsetOverride, float speedScale);  // of its spin
    void MoveToUITarget(const Ref<Node>& target);

private:
    void OnUpdate(float seconds) override;

    Ref<Node> _targetTransform;  // while it flies
};

// A row of coins along z, each a little behind the one before in its spin.
class CoinsSpawnManager : public Component {
    DESCRIBED
    void OnCreated() override;

    int NumberOfCoins = 10;
    float SpeedScale = 1;
    bool UserOverride = false;
    std::string CoinHolderTemplate;
};

// Marks where collected coins fly to.
class ThreeWayQCoinsUITargetManager : public BehaviourV2 {
    DESCRIBED
};

// Keeps that place abreast of the runner.
class ThreeWayQCoinUITargetFollower : public Component {
    DESCRIBED
    void OnStarted() override { distanceToPlayer = Player->StagePosition() - node->StagePosition(); }
    void OnUpdate(float) override;

    Ref<Node> Player;
    Vec3 distanceToPlayer;
};

// For finding faults: goes wherever its target goes, and says so in the log.
class CoinUIChaseManager : public Component {
    DESCRIBED
    void OnStarted() override { _posStart = node->StagePosition(); }
    void OnUpdate(float) override;

    Ref<Node> Target;
    Vec3 _posStart;
};

}  // namespace Kelmo::Runner
