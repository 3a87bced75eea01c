#include "ui/buttons/bevel_selectable.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(BevelSelectable, extends<Selectable>(),
    property<&T::WaitForAnimation>(),
    part<&T::heights, &FaceHeights::normal>("normal"),
    part<&T::heights, &FaceHeights::pressed>("pressed"),
    part<&T::heights, &FaceHeights::disabled>("disabled"))

void BevelSelectable::ApplySkin(const Ref<SkinModel>& skin) {
    if (const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>()) skinner->ApplyModel(skin);
}

void BevelSelectable::Move(ButtonStates look, const FaceMove& move) {
    if (!bevelAnimator) bevelAnimator = node->Get<BevelAnimator>();
    bevelAnimator->SetState(look, move.height, move.seconds, move.ease);
}

void BevelSelectable::Wait(float seconds, std::function<void()> tap) {
    if (!WaitForAnimation) return tap();
    clickTween.Begin(*this, seconds, std::move(tap));
}

void BevelSelectable::OnDisabled() {
    Selectable::OnDisabled();
    clickTween.Cancel();
}

}  // namespace Kelmo
