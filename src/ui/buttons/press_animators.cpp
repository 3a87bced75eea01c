#include "ui/buttons/press_animators.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LabelButtonAnimator, property<&T::scaleDown>())
DESCRIBE(SimpleButtonAnimator)

void LabelButtonAnimator::OnStarted() { scale = node->scale; }

void LabelButtonAnimator::ScaleTo(Vec3 size, float seconds, Ease ease) {
    SafeKill(tween);
    tween = Animate().Append(To<&Node::scale>(*node, size, seconds, std::move(ease)));
}

void LabelButtonAnimator::Press() { ScaleTo(scale * scaleDown, 0.1f, ease::OutQuad); }
void LabelButtonAnimator::Cancel() { ScaleTo(scale, 0.5f, ease::OutQuad); }

void LabelButtonAnimator::OnPointerDown(Pointer&) {
    pressed = true;
    Press();
}

void LabelButtonAnimator::OnPointerEnter(Pointer&) {
    inside = true;
    if (pressed) Press();
}

void LabelButtonAnimator::OnPointerExit(Pointer&) {
    inside = false;
    if (pressed) Cancel();
}

void LabelButtonAnimator::OnPointerUp(Pointer&) {
    if (inside)
        ScaleTo(scale, 0.5f, ease::OutElastic);
    else
        Cancel();
    pressed = false;
}

void SimpleButtonAnimator::ScaleTo(float size, float seconds, Ease ease) {
    SafeKill(buttonAnimation, true);
    buttonAnimation = Animate().Append(To<&Node::scale>(*node, {size, size, size}, seconds, std::move(ease)));
}

void SimpleButtonAnimator::OnDisabled() { SafeKill(buttonAnimation, true); }

}  // namespace Kelmo
