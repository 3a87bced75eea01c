// Part of every avatar: tells its animator what to play, and picks among the variants.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"
#include "ui/avatars/avatar_animation.h"

#include <span>

namespace Kelmo {

class CharacterAnimatorComponent : public Component {
    DESCRIBED
public:
    void SetAnimation(EAvatarAnimation);

private:
    void OnEnabled() override { idleLoop = IdleRandom(); }
    void OnDisabled() override;

    void SetRandom(std::span<const int> weights, const std::string& parameter);
    Sequence& IdleRandom();
    void RepeatIdleRandomAnim();

    Ref<Animator> animator;
    Ref<Sequence> idleLoop;
};

}  // namespace Kelmo
