// A flat button, whose picture changes colour under the finger.
#pragma once

#include "engine/drawing/graphic.h"
#include "ui/buttons/contracts.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class ButtonExt : public Selectable, public IButton, public IColorSkinnable {
    DESCRIBED
public:
    bool Interactable() const override { return IsInteractable(); }
    void SetInteractable(bool on) override { Selectable::SetInteractable(on); }
    void ApplySkin(const Ref<SkinModel>&) override;

private:
    void DoStateTransition(ButtonStates) override;
    void OnPointerClick() override { onClick(); }
    void Paint();

    Ref<Graphic> graphic;  // that of its own node, unless told otherwise
    Ref<SkinModel> skin;
    ButtonStates state = ButtonStates::Normal;
    Ref<Sequence> fade;
};

}  // namespace Kelmo
