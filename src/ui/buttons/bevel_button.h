// A tile that sinks under the finger and springs back. Its BevelAnimator moves it, and its BevelSkinner paints it.
#pragma once

#include "ui/buttons/bevel_animator.h"
#include "ui/buttons/contracts.h"
#include "ui/buttons/delayed_tap.h"
#include "ui/buttons/face_move.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class BevelButton : public Selectable, public IButton, public ISelectableBevel, public IColorSkinnable {
    DESCRIBED
public:
    using ButtonStates = Kelmo::ButtonStates;

    bool Interactable() const override { return IsInteractable(); }
    void SetInteractable(bool on) override { Selectable::SetInteractable(on); }
    void ApplySkin(const Ref<SkinModel>&) override;

    float Normal() const override { return heights.normal; }
    void SetNormal(float height) override { heights.normal = height; }
    float Disabled() const override { return heights.disabled; }
    void SetDisabled(float height) override { heights.disabled = height; }
    float Pressed() const override { return heights.pressed; }
    void SetPressed(float height) override { heights.pressed = height; }

private:
    void DoStateTransition(ButtonStates) override;
    void OnPointerClick() override;
    void OnDisabled() override;

    FaceHeights heights;
    bool WaitForAnimation = false;
    std::string soundEffect;  // none, unless told otherwise: most commands bring their own
    Ref<BevelAnimator> bevelAnimator;
    DelayedTap clickTween;
};

}  // namespace Kelmo
