// Feels for ground, obstacles, coins and hints with short rays from the runner's body.
#pragma once

#include "engine/physics/physics.h"
#include "minigames/runner/game/player_manager.h"

namespace Kelmo::Runner {

class ThreeWayQPlayerRayCaster : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr std::string_view LAYER_BLOCKS = "QRunner_block", LAYER_COINS = "QRunner_coin";
    static constexpr std::string_view LAYER_GROUND = "QRunner_ground", LAYER_END_POINT = "QRunner_endPoint";
    static constexpr std::string_view LAYER_BORADING_TRIGGER = "QRunner_boardingTrigger";
    static constexpr float DELTA_TIME_TO_FALL = 0.2f;

private:
    static constexpr float rayLength = 2;

    void AfterAwake() override;
    void OnEnabled() override { _lastContactBlock = _lastContactCoin = _lastContactTriggerBox = nullptr; }
    void OnLateUpdate(float) override;
    void OnPhysicsStep(float) override;

    bool ProcessGroundCasting(bool checkOnJump);  // whether it counts as over ground
    bool IsCastingWithGround() const;
    bool IsCollisionWithLayer(std::string_view layer, Ref<Node>& lastContact) const;  // with another one than that

    Ref<ThreeWayQPlayerManager> _playerManager;
    Ref<Node> Body, CoinsUITarget;

    Ref<Physics> physics;
    Vec3 _distVectorToBody;
    float skipped = 0;  // the stretch behind it that no ray has seen
    Ref<Node> _lastContactBlock, _lastContactCoin, _lastContactTriggerBox;
    std::optional<double> _timeStartedFalling;
};

}  // namespace Kelmo::Runner
