// The ground of two keys that stand together: it pales when neither can be pressed.
#pragma once

#include "engine/drawing/picture.h"
#include "ui/buttons/bevel_button.h"

namespace Kelmo {

class VirtualKeyboardBackground : public Component {
    DESCRIBED
    void OnStarted() override;

    Ref<BevelButton> bevelButon, bevelButton2;  // the second one tells when something has changed
    Ref<Picture> image;
    Color disabledColor, startColor;
};

}  // namespace Kelmo
