#include "ui/buttons/bevel_animator.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/face_move.h"

namespace Kelmo {

DESCRIBE(BevelAnimator, property<&T::bevelEffect, &T::skinner, &T::enableDisableState, &T::enableDownState>())

void BevelAnimator::SetState(ButtonStates state, float bevelDistance, float seconds, Ease ease) {
    if (!bevelEffect) bevelEffect = node->Get<RoundBevelEffect>();
    if (!skinner) skinner = node->Get<BevelSkinner>();
    if (skinner && enableDisableState) skinner->SetDisabled(state == ButtonStates::Disabled);
    if (skinner && enableDownState) skinner->SetDown(state == ButtonStates::Pressed);
    if (bevelDistance == targetDistance) return;
    KillTween();
    targetDistance = bevelDistance;
    currentTween = Move(*this, *bevelEffect, {bevelDistance, seconds, std::move(ease)});
}

void BevelAnimator::CallAttentionAnimation() {
    SafeKill(extraTween, true);
    extraTween = Animate().Append(Punch<&Node::scale>(*node, {0.01f, 0.01f, 0.01f}, 0.5f));
}

void BevelAnimator::KillTween() {
    SafeKill(currentTween, true);
    SafeKill(extraTween, true);
}

}  // namespace Kelmo
