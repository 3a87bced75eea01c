#include "engine/skeleton/skeleton_animator.h"

namespace Engine {

DESCRIBE(SkeletonAnimator)

std::optional<Tween> SkeletonAnimator::ClipOf(const Animation::State& state) {
    if (!View().HasAnimation(state.name)) return std::nullopt;
    View().SetAnimation(state.name, state.loops ? Plays::InALoop : Plays::Once);
    View().Update(0);
    const float seconds = View().SecondsOf(state.name);
    auto play = [view = Weak<SkeletonGraphic>(View()), seconds, last = 0.0f](float progress) mutable {
        if (progress < last) last -= 1;  // the next round
        if (view.Get()) view.Get()->Update((progress - std::exchange(last, progress)) * seconds);
    };
    return Tween(seconds, std::move(play), ease::Linear);
}

}  // namespace Engine
