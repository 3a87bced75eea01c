#include "junior/common/button.h"
#include "engine/canvas/groups.h"
#include "junior/common/utilities.h"

namespace Kelmo::Junior {

DESCRIBE(Button)

void Button::OnDisabled() {
    if (restingScale) node->scale = *std::exchange(restingScale, {});
}

void Button::OnPointerDown(Pointer& pointer) {
    LeaveToFirstFinger(pointer, *node);
    if (!IsInteractable(*node)) return;
    if (!restingScale) restingScale = node->scale;
    ScaleTo(0.9f, 0.08f, ease::OutQuad);
}

void Button::OnPointerUp(Pointer&) {
    if (!restingScale) return;
    ScaleTo(1, 0.25f, ease::OutBack);
    press->WhenDone([this] { restingScale.reset(); });
}

void Button::OnClick(Pointer&) {
    if (IsInteractable(*node)) clicked();
}

void Button::ScaleTo(float share, float seconds, Ease ease) {
    if (press) press->Stop();
    press = Animate(EndsWhen::SwitchedOff).Append(To<&Node::scale>(*node, *restingScale * share, seconds, ease));
}

}  // namespace Kelmo::Junior
