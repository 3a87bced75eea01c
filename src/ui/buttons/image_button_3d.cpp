#include "ui/buttons/image_button_3d.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(ImageButton3D, property<&T::selfGenericButton, &T::spriteOnUp, &T::spriteOnDown, &T::imageBackground>())

void ImageButton3D::AfterAwake() {
    selfGenericButton->TouchDown.Add(*this, [this] { OnTouchDown(); });
    selfGenericButton->TouchUp.Add(*this, [this] { OnTouchUp(); });
}

}  // namespace Kelmo::App::UI
