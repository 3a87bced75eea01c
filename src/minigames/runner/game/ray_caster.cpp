/*
 * Follows the runner's body and tells the player manager what its rays meet. After each frame the
 * node is set beside the body, and the stretch that its ray could not cover is noted. Each physics
 * step then looks for ground first, and only if no fall begins for obstacles, coins and hints. The
 * last contact of each kind is kept, so that one met in several steps in a row counts once.
 */
#include "minigames/runner/game/ray_caster.h"

#include "engine/scene/setting.h"
#include "minigames/runner/game/coins.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQPlayerRayCaster,
    property<&T::_playerManager>("PlayerObject"),
    property<&T::Body, &T::CoinsUITarget>())

void ThreeWayQPlayerRayCaster::AfterAwake() {
    physics = Physics::Of(*node);
    _distVectorToBody = Body->StagePosition() - node->StagePosition();
}

// On a slow device one frame takes the runner further than its ray reaches.
void ThreeWayQPlayerRayCaster::OnLateUpdate(float) {
    const Vec3 place = Body->StagePosition() - _distVectorToBody;
    // Must be worked out before the node moves. A frame that takes it 2.7 ahead leaves 0.7 unseen,
    // and the next rays start that much further back.
    skipped = std::max(0.0f, place.z - node->StagePosition().z - rayLength);
    node->SetStagePosition(place);
}

void ThreeWayQPlayerRayCaster::OnPhysicsStep(float) {
    ThreeWayQPlayerManager& player = *_playerManager;
    if (player.IsFalling() || player.IsLevelEnding() || !ProcessGroundCasting(false)) return;

    // During a slide no ray is cast, so the obstacle is not noted as met: one still ahead when the
    // slide ends does hit.
    if (!player.IsSliding() && IsCollisionWithLayer(LAYER_BLOCKS, _lastContactBlock))
        player.TakeHitWithBlock(ProcessGroundCasting(true), _lastContactBlock->tag == "LaserBeam");

    if (IsCollisionWithLayer(LAYER_COINS, _lastContactCoin)) {
        _lastContactCoin->Get<ThreeWayQCoinManager>()->MoveToUITarget(CoinsUITarget);
        player.IncreaseCoins();
    }

    if (player.IsOnBoarding() && IsCollisionWithLayer(LAYER_BORADING_TRIGGER, _lastContactTriggerBox))
        player.ShowSwipeOnBoarding(*_lastContactTriggerBox->Get<OnBoardingTriggerManager>());
}

bool ThreeWayQPlayerRayCaster::ProcessGroundCasting(bool checkOnJump) {
    // For a hit only a jump counts as being in the air; otherwise some height above the ground is
    // enough.
    const bool isInTheAir = _playerManager->IsJumping() || (!checkOnJump && node->position.y > 0.025f);
    if (isInTheAir || IsCastingWithGround()) {
        if (!isInTheAir) _playerManager->StandsOnGround();
        _timeStartedFalling.reset();
        return true;
    }
    const double now = node->stage.clock.game;
    if (!_timeStartedFalling) _timeStartedFalling = now;
    // The runner may be without ground for 0.2 s of game time, which is 5.4 units at a speed of
    // 27.
    if (now - *_timeStartedFalling <= DELTA_TIME_TO_FALL) return true;
    _timeStartedFalling.reset();
    _playerManager->Fall();
    return false;
}

bool ThreeWayQPlayerRayCaster::IsCastingWithGround() const {
    return physics->Raycast({node->StagePosition(), -node->Up()}, 1000, {LayerMask::Of({LAYER_GROUND})}).has_value();
}

bool ThreeWayQPlayerRayCaster::IsCollisionWithLayer(std::string_view layer, Ref<Node>& lastContact) const {
    const Ray ahead{node->StagePosition() - node->Forward() * skipped, node->Forward()};
    const auto hit = physics->Raycast(ahead, skipped + rayLength, {LayerMask::Of({layer})});
    // The same node again is no new contact, and a miss leaves the last one as it was.
    if (!hit || hit->collider->node == lastContact.Get()) return false;
    lastContact = *hit->collider->node;
    return true;
}

}  // namespace Kelmo::Runner
