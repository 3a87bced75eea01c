#include "minigames/runner/game/coins.h"

#include "engine/scene/setting.h"
#include "minigames/hosting/game_parts.h"
#include "minigames/runner/helpers/animation_hooks.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQCoinManager)
DESCRIBE(CoinsSpawnManager, property<&T::NumberOfCoins, &T::SpeedScale, &T::UserOverride, &T::CoinHolderTemplate>())
DESCRIBE(ThreeWayQCoinsUITargetManager)
DESCRIBE(ThreeWayQCoinUITargetFollower, property<&T::Player>())
DESCRIBE(CoinUIChaseManager, property<&T::Target>())

void ThreeWayQCoinManager::SetProperties(bool userOverride, float offsetOverride, float speedScale) {
    if (userOverride) OverRider::Override(*node->GetBelow<Animator>(), offsetOverride, speedScale);
}

void ThreeWayQCoinManager::MoveToUITarget(const Ref<Node>& target) {
    node->GetBelow<Animator>()->SetEnabled(false);
    node->Get<OverRider>()->SetEnabled(false);
    node->Get<Collider>()->SetEnabled(false);
    _targetTransform = target;
    Animate().Wait(TIME_TO_DESTROY).Call([this] { node->Destroy(); });
}

void ThreeWayQCoinManager::OnUpdate(float seconds) {
    if (!_targetTransform) return;
    const Vec3 target = _targetTransform->StagePosition();
    node->SetStagePosition(MovedTowards(node->StagePosition(), target, SPEED_POSITION * seconds));
    node->scale = MovedTowards(node->scale, {}, SPEED_SCALE * seconds);
}

void CoinsSpawnManager::OnCreated() {
    constexpr float apart = 5;
    for (int i = 0; i < NumberOfCoins; ++i) {
        const Ref<Node> coin = node->stage.templates.Instantiate(CoinHolderTemplate, *node);
        coin->depth = apart * static_cast<float>(i);
        const float offset = 1 - static_cast<float>(i % 10) / 10;
        coin->Get<ThreeWayQCoinManager>()->SetProperties(UserOverride, offset, SpeedScale);
    }
}

void ThreeWayQCoinUITargetFollower::OnUpdate(float) {
    const Vec3 place = node->StagePosition();
    node->SetStagePosition({place.x, place.y, Player->StagePosition().z - distanceToPlayer.z});
}

void CoinUIChaseManager::OnUpdate(float) {
    node->SetStagePosition(Target->StagePosition());
    SmartLogger::GetLogger<CoinUIChaseManager>().Debug("_posStart=({0}, {1}, {2})", _posStart.x, _posStart.y,
                                                       _posStart.z);
}

}  // namespace Kelmo::Runner
