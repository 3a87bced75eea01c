#include "ui/buttons/face_move.h"

namespace Kelmo {

FaceMove MoveOfButton(ButtonStates to, bool isReleasedInside, const FaceHeights& heights) {
    const bool sinks = std::abs(heights.pressed) >= 0.001f;
    if (to == ButtonStates::Disabled) return {heights.disabled, 0.05f, ease::InOutSine};
    if (to == ButtonStates::Pressed)
        return sinks ? FaceMove{heights.pressed, 0.15f, ease::OutBack} : FaceMove{0, 0.075f, ease::OutSine};
    if (!isReleasedInside) return {heights.normal, 0.1f, ease::OutBack};
    return sinks ? FaceMove{heights.normal, 0.7f, ease::OutElastic} : FaceMove{heights.normal, 0.5f, ease::OutSine};
}

Ref<Sequence> Move(Component& owner, RoundBevelEffect& effect, const FaceMove& move) {
    using Effect = RoundBevelEffect;
    if (move.seconds > 0)
        return owner.Animate().Append(
            To<&Effect::BevelDistance, &Effect::SetBevelDistance>(effect, move.height, move.seconds, move.ease));
    effect.SetBevelDistance(move.height);
    return nullptr;
}

}  // namespace Kelmo
