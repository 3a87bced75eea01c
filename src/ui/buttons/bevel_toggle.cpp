#include "ui/buttons/bevel_toggle.h"
#include "engine/scene/setting.h"
#include "ui/buttons/toggle_groups.h"

namespace Kelmo {

DESCRIBE(BevelToggle, extends<BevelSelectable>(), property<&T::toggledOn, &T::myIsOn>())
DESCRIBE(BevelSkinnerToggle)

void BevelToggle::Set(bool on, bool sendCallback, bool instant) {
    if (on == myIsOn) return;
    myIsOn = on;
    if (!IsInteractable()) return;
    if (on)
        Move(ButtonStates::Pressed, {toggledOn, instant ? 0 : 0.1f, ease::OutBack});
    else
        Move(ButtonStates::Normal, {heights.normal, instant ? 0 : 0.2f, ease::OutElastic});
    if (sendCallback) onValueChanged(on);
}

// ---- the finger ----

bool BevelToggle::MayChange() const {
    const KelmoToggleGroup* const group = KelmoGroup.Get();
    if (myIsOn) return !DisableOffToggleInteraction && (!group || group->AllowSwitchOff);
    return !DisableOnToggleInteraction;
}

void BevelToggle::OnPointerClick() {
    if (clickTween.IsPending() || !MayChange()) return;
    Wait(0.15f, [this] { Flip(); });
}

void BevelToggle::Flip() {
    Set(!myIsOn, true, false);
    onClick();
}

void BevelToggle::DoStateTransition(ButtonStates state) {
    if (state == ButtonStates::Highlighted) return;
    if (state == ButtonStates::Pressed) return Move(state, {heights.pressed, 0.1f, ease::OutBack});
    if (state == ButtonStates::Disabled) return Move(state, {heights.disabled, 0.2f, ease::InOutSine});
    const float resting = myIsOn ? toggledOn : heights.normal;
    const ButtonStates look = myIsOn ? ButtonStates::Pressed : state;
    if (IsReleasedInside())
        Move(look, {resting, 0.3f, ease::OutElastic});
    else
        Move(look, {resting, 0.1f, ease::InOutSine});
}

void BevelSkinnerToggle::OnStarted() {
    const Ref<BevelToggle> toggle = node->Get<BevelToggle>();
    const auto show = [skinner = node->Get<BevelSkinner>()](bool on) { skinner->SetDown(on); };
    toggle->onValueChanged.Add(*this, show);
    show(toggle->IsOn());
}

}  // namespace Kelmo
