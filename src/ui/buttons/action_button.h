// A bevelled button with the text of its model, on the child "text".
#pragma once

#include "engine/drawing/picture.h"
#include "ui/buttons/model_button.h"

namespace Kelmo {

class ActionButton : public ModelButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&) override;

private:
    void ApplySkin(bool enabled) override;

    Ref<Text> text;
    Ref<BevelSkinner> bevelSkinner;
    Ref<SkinModel> panelSkin;  // of what lies behind the button
    Ref<SkinModel> textSkin;
};

// The same with a picture beside the text, or one of both alone.
class ActionButtonWithImage : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ButtonTextAndSpriteModel&);

private:
    Ref<ActionButton> button;
    Ref<Picture> image;
};

}  // namespace Kelmo
