// A button of two pictures: one while it is pressed, and one while it is not.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/buttons/generic_button.h"

namespace Kelmo::App::UI {

class ImageButton3D : public BehaviourV2 {
    DESCRIBED
public:
    void EnforceSprite(bool isDownSprite) { imageBackground->sprite = isDownSprite ? spriteOnDown : spriteOnUp; }

protected:
    void AfterAwake() override;
    virtual void OnTouchUp() { EnforceSprite(false); }
    virtual void OnTouchDown() { EnforceSprite(true); }

    Ref<GenericButton> selfGenericButton;
    Ref<Sprite> spriteOnUp, spriteOnDown;
    Ref<Picture> imageBackground;
};

}  // namespace Kelmo::App::UI
