#include "ui/buttons/toggle_button_ext.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ToggleButtonExt, extends<Selectable>(), property<&T::graphic, &T::skin, &T::isOn>())

void ToggleButtonExt::OnStarted() {
    graphic->SetEnabled(isOn);
    Paint();
}

void ToggleButtonExt::Change(bool on) {
    if (on == isOn) return;
    isOn = on;
    graphic->SetEnabled(isOn);
    onValueChanged(isOn);
}

void ToggleButtonExt::SetIsOn(bool on) {
    Change(on);
    Paint();
}

void ToggleButtonExt::ApplySkin(const Ref<SkinModel>& model) {
    skin = model;
    Paint();
}

void ToggleButtonExt::Paint() {
    if (skin) graphic->color = isOn ? skin->Secondary() : skin->Primary();
}

}  // namespace Kelmo
