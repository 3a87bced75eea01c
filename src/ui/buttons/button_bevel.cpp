#include "ui/buttons/button_bevel.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/click_sound.h"

namespace Kelmo {

DESCRIBE(ButtonBevel, extends<Selectable>(),
    property<&T::buttonImage, &T::bevelEffect, &T::parentImage, &T::skin, &T::waitForAnimation, &T::soundEffect>(),
    property<&T::colorDisabledState, &T::colorDownState>(),
    part<&T::bevelData, &FaceHeights::normal>("height"),
    part<&T::bevelData, &FaceHeights::pressed>("pressedHeight"),
    part<&T::bevelData, &FaceHeights::disabled>("disabledHeight"))

void ButtonBevel::OnCreated() {
    if (!buttonImage) buttonImage = node->Get<Picture>();
    if (!bevelEffect) bevelEffect = node->Get<RoundBevelEffect>();
}

// ---- colours ----

void ButtonBevel::ApplySkin(const Ref<SkinModel>& model) {
    skin = model;
    ApplySkin();
}

void ButtonBevel::SetDown(bool on) {
    down = on;
    ApplySkin();
}

void ButtonBevel::ApplySkin() {
    if (!parentImage) FindPanel();
    bevelEffect->SetCarveColor(parentImage ? parentImage->color : Color{0, 0, 0, 0.1f});
    if (!skin) return;
    bevelEffect->SetBevelColor(skin->PrimaryDark());
    buttonImage->color = down && colorDownState ? skin->PrimaryDark() : skin->Primary();
}

// Where all pictures around it show something, the outermost one counts.
void ButtonBevel::FindPanel() {
    for (const Node* at = node->Parent(); at && !(parentImage && !parentImage->sprite); at = at->Parent())
        if (const Ref<Picture> picture = at->Get<Picture>()) parentImage = picture;
}

// ---- the finger ----

void ButtonBevel::DoStateTransition(ButtonStates state) {
    SetState(state, MoveOfButton(state, IsReleasedInside(), bevelData));
    onStateChanged(state);
}

void ButtonBevel::SetState(ButtonStates state, const FaceMove& move) {
    if (colorDisabledState) ApplySkin();
    if (colorDownState) SetDown(state == ButtonStates::Pressed);
    if (move.height == targetDistance) return;
    KillTween();
    targetDistance = move.height;
    currentTween = Move(*this, *bevelEffect, move);
}

void ButtonBevel::OnPointerClick() {
    if (clickTween.IsPending()) return;
    PlayClickSound(soundEffect);
    if (!waitForAnimation) return onClick();
    clickTween.Begin(*this, 0.3f, [this] { onClick(); });
}

void ButtonBevel::KillTween() { SafeKill(currentTween, true); }

void ButtonBevel::OnDisabled() {
    Selectable::OnDisabled();
    clickTween.Cancel();
    KillTween();
}

}  // namespace Kelmo
