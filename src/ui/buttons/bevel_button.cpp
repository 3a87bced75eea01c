#include "ui/buttons/bevel_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/click_sound.h"

namespace Kelmo {

DESCRIBE(BevelButton, extends<Selectable>(),
    property<&T::WaitForAnimation, &T::soundEffect>(),
    part<&T::heights, &FaceHeights::normal>("normal"),
    part<&T::heights, &FaceHeights::pressed>("pressed"),
    part<&T::heights, &FaceHeights::disabled>("disabled"))

void BevelButton::ApplySkin(const Ref<SkinModel>& skin) {
    if (const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>()) skinner->ApplyModel(skin);
}

void BevelButton::DoStateTransition(ButtonStates state) {
    if (!bevelAnimator) bevelAnimator = node->Get<BevelAnimator>();
    const FaceMove move = MoveOfButton(state, IsReleasedInside(), heights);
    bevelAnimator->SetState(state, move.height, move.seconds, move.ease);
    onStateChanged(state);
}

void BevelButton::OnPointerClick() {
    if (clickTween.IsPending()) return;
    PlayClickSound(soundEffect);
    if (!WaitForAnimation) return onClick();
    clickTween.Begin(*this, 0.3f, [this] { onClick(); });
}

void BevelButton::OnDisabled() {
    Selectable::OnDisabled();
    clickTween.Cancel();
}

}  // namespace Kelmo
