#include "ui/widgets/virtual_keyboard_background.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(VirtualKeyboardBackground, property<&T::bevelButon, &T::bevelButton2, &T::image, &T::disabledColor>())

void VirtualKeyboardBackground::OnStarted() {
    startColor = image->color;
    bevelButton2->onStateChanged.Add(*this, [this](ButtonStates) {
        image->color = bevelButon->IsInteractable() || bevelButton2->IsInteractable() ? startColor : disabledColor;
    });
}

}  // namespace Kelmo
