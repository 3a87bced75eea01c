// A flat toggle, whose mark is there while it is on.
#pragma once

#include "engine/drawing/graphic.h"
#include "ui/buttons/contracts.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class ToggleButtonExt : public Selectable, public IToggleButton, public IColorSkinnable {
    DESCRIBED
public:
    bool IsOn() const override { return isOn; }
    void SetIsOn(bool) override;
    void ApplySkin(const Ref<SkinModel>&) override;

private:
    void OnStarted() override;
    void OnPointerClick() override { Change(!isOn); }  // keeps the colour
    void Change(bool on);
    void Paint();

    Ref<Graphic> graphic;  // the mark
    Ref<SkinModel> skin;
    bool isOn = false;
};

}  // namespace Kelmo
