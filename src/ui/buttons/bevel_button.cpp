#include "ui/buttons/bevel_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/click_sound.h"

namespace Kelmo {

DESCRIBE(BevelButton, extends<BevelSelectable>(), property<&T::soundEffect>())

void BevelButton::DoStateTransition(ButtonStates state) {
    Move(state, MoveOfButton(state, IsReleasedInside(), heights));
    onStateChanged(state);
}

void BevelButton::OnPointerClick() {
    if (clickTween.IsPending()) return;
    PlayClickSound(soundEffect);
    Wait(0.3f, [this] { onClick(); });
}

}  // namespace Kelmo
