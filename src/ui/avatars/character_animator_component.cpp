/*
 * Passes the wanted clip to the animator and draws variants by weight. While the component is
 * enabled, a loop draws a new idle variant every 2 seconds, whatever is playing.
 */
#include "ui/avatars/character_animator_component.h"
#include "core/utilities/extensions.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

#include <numeric>

namespace Kelmo {

DESCRIBE(CharacterAnimatorComponent, extends<Component>(), property<&T::animator>())

static constexpr int idleRandomWeights[] = {4, 1, 1}, dykRandomWeights[] = {1, 1};

void CharacterAnimatorComponent::SetAnimation(EAvatarAnimation animation) {
    animator->SetInt("clipId", static_cast<int>(animation));
    animator->SetTrigger("changeClip");
    if (animation == EAvatarAnimation::DYKCorrect) SetRandom(dykRandomWeights, "RandomDYK");
    if (animation == EAvatarAnimation::Idle) RepeatIdleRandomAnim();
}

// Counts the total down weight by weight. With 4, 1, 1 it starts at 6: draws 2 to 5 pick the
// first, 1 the second and 0 the third. The total ends at 0, so something is always picked.
void CharacterAnimatorComponent::SetRandom(std::span<const int> weights, const std::string& parameter) {
    int total = std::reduce(weights.begin(), weights.end());
    const int drawn = Random::Below(total);
    const auto picked = std::ranges::find_if(weights, [&](int weight) { return drawn >= (total -= weight); });
    animator->SetInt(parameter, static_cast<int>(picked - weights.begin()));
}

Sequence& CharacterAnimatorComponent::IdleRandom() {
    return Animate().Wait(2).Call([this] { RepeatIdleRandomAnim(); }).Repeat();
}

void CharacterAnimatorComponent::RepeatIdleRandomAnim() { SetRandom(idleRandomWeights, "RandomIdle"); }

// The member is emptied before the loop is ended, so no finished sequence stays behind in it.
void CharacterAnimatorComponent::OnDisabled() { SafeKill(std::exchange(idleLoop, nullptr), true); }

}  // namespace Kelmo
