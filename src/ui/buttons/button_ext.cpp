#include "ui/buttons/button_ext.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ButtonExt, extends<Selectable>(), property<&T::graphic, &T::skin>())

void ButtonExt::ApplySkin(const Ref<SkinModel>& model) {
    skin = model;
    Paint();
}

void ButtonExt::DoStateTransition(ButtonStates to) {
    state = to;
    Paint();
    onStateChanged(to);
}

void ButtonExt::Paint() {
    if (!graphic) graphic = node->Get<Graphic>();
    if (!graphic || !skin) return;
    const bool isDown = state == ButtonStates::Pressed || state == ButtonStates::Disabled;
    if (fade) fade->Stop();
    fade = Animate().Append(To<&Graphic::color>(*graphic, isDown ? skin->Secondary() : skin->Primary(), 0.1f));
}

}  // namespace Kelmo
