#include "ui/buttons/image_button_3d.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(ImageButton3D, property<&T::selfGenericButton, &T::spriteOnUp, &T::spriteOnDown, &T::imageBackground>())
DESCRIBE(TextImageButton3D, extends<ImageButton3D>(), child<&T::text>(), property<&T::textSinks>())

void ImageButton3D::AfterAwake() {
    selfGenericButton->TouchDown.Add(*this, [this] { OnTouchDown(); });
    selfGenericButton->TouchUp.Add(*this, [this] { OnTouchUp(); });
}

void TextImageButton3D::ShowState(bool isDown) {
    EnforceSprite(isDown);
    text->node->position.y = isDown ? -textSinks : 0;
    if (skin) text->color = isDown ? skin->button_down_text : skin->button_text;
    isShownDown = isDown;
}

void TextImageButton3D::ApplySkin(const Ref<SkinModel>& model, bool) {
    skin = model;
    ShowState(isShownDown);
}

}  // namespace Kelmo::App::UI
