/*
 * Plays the named animations as the component starts; updating by zero applies their beginning at
 * once, without waiting for a frame.
 */
#include "ui/layout/first_frame.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(FirstFrameFix, extends<Component>(), property<&T::AnimationName, &T::ColorName>())

void FirstFrameFix::OnStarted() {
    const Ref<Animator> animator = node->Get<Animator>();
    animator->Play(AnimationName);
    if (!ColorName.empty()) animator->Play(ColorName);
    animator->Update(0);
}

}  // namespace Kelmo
