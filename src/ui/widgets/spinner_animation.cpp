#include "ui/widgets/spinner_animation.h"
#include "core/utilities/extensions.h"
#include "engine/scene/node.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SpinnerAnimation, property<&T::stagger>())

void SpinnerAnimation::OnEnabled() {
    node->scale = {};
    animationSequence = Animate().Append(To<&Node::scale>(*node, {1, 1, 1}, 0.8f, ease::OutElastic));
    StartDots();
}

void SpinnerAnimation::OnDisabled() {
    SafeKill(animationSequence);
    SafeKill(childLoopSequence);
}

static std::function<void(float)> Scale(const Ref<Node>& dot) {
    return [dot = Weak<Node>(dot)](float size) {
        if (Node* const alive = dot.Get()) alive->scale = {size, size, size};
    };
}

void SpinnerAnimation::StartDots() {
    constexpr float small = 0.3f, shrinking = 0.5f;
    Sequence& round = Animate();
    float start = 0;
    for (const Ref<Node>& dot : node->Children()) {
        const std::function<void(float)> scale = Scale(dot);
        scale(1);
        round.Insert(start, FromTo(1.0f, small, shrinking, scale));
        const auto springBack = [this, scale] { Animate().Append(FromTo(small, 1.0f, 0.2f, scale, ease::OutBack)); };
        round.Insert(start + shrinking, springBack);
        start = stagger;  // only the first one is ahead of the others
    }
    childLoopSequence = round.Repeat();
}

}  // namespace Kelmo
