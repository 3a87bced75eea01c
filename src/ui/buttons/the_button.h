// A bevelled button with a text, an icon or both, as its model says.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/picture.h"
#include "ui/buttons/bevel_button.h"
#include "ui/buttons/model_button.h"

namespace Kelmo {

class TheButton : public ModelButton {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>& shown) override { ApplyModel(shown, ButtonStates::Normal); }
    void ApplyModel(const Ref<ButtonModel>&, ButtonStates);

    const Ref<ButtonModel>& Model() const { return model; }
    const Ref<BevelButton>& Button() const { return button; }
    bool IsIconRight() const { return isIconRight; }
    void SetIsIconRight(bool on) { isIconRight = on; }

private:
    void AfterAwake() override;
    Ref<SkinModel> ChooseSkin() const;

    Ref<SkinSetData> skinSet;
    LaizyComponent lazyText, lazyImage;
    Ref<BevelSkinner> bevelSkinner;  // that of its own node, unless told otherwise
    bool isIconRight = true;
    Ref<BevelButton> button;
};

}  // namespace Kelmo
