// A button of two pictures: one while it is pressed, and one while it is not.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/buttons/generic_button.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo::App::UI {

class ImageButton3D : public BehaviourV2 {
    DESCRIBED
public:
    void EnforceSprite(bool isDownSprite) { imageBackground->sprite = isDownSprite ? spriteOnDown : spriteOnUp; }

    Ref<GenericButton> selfGenericButton;
    Ref<Sprite> spriteOnUp, spriteOnDown;
    Ref<Picture> imageBackground;

protected:
    void AfterAwake() override;
    virtual void OnTouchUp() { EnforceSprite(false); }
    virtual void OnTouchDown() { EnforceSprite(true); }
};

// With a text that sinks and changes its colour along with the pictures. A SkinBuilder brings the colours.
class TextImageButton3D : public ImageButton3D, public ISkinable {
    DESCRIBED
public:
    void ShowState(bool isDown);
    void ApplySkin(const Ref<SkinModel>&, bool enabled) override;

private:
    void OnTouchUp() override { ShowState(false); }
    void OnTouchDown() override { ShowState(true); }

    Ref<Text> text;
    Ref<SkinModel> skin;
    float textSinks = 0;
    bool isShownDown = false;
};

}  // namespace Kelmo::App::UI
