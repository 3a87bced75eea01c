// Fills the button on its node from a model, and lets it do what the model says.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/text/text.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/kelmo_button.h"
#include "ui/images/image_reference.h"

namespace Kelmo {

class KelmoButtonContent : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ButtonModel>&);
    void SetSkin(const Ref<SkinModel>&);  // of a button that can be on and off
    void ChangeTextColor(Color);
    void ChangeIconColor(Color);
    void HighlightButton();  // a short pulse, for attention

    const Ref<Engine::Text>& Text() const { return text; }
    bool IsIconRight() const { return isIconRight; }
    void SetIsIconRight(bool on) { isIconRight = on; }

    void OnSegmentationSwitch();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void ChooseSkin();
    void ShowText();
    void ShowIcon();
    void OnClick();
    void OnStateChanged(ButtonStates);
    void OnToggleChange(bool);

    Ref<SkinSetData> skinSet;
    Ref<ISegmentationProvider> segmentationManager;
    Ref<Picture> backgroundColor;
    Ref<SkinModel> skin;
    Skin disabledSkin;
    LaizyComponent lazyText, lazyImage;
    bool isIconRight = false;               // whatever the model says
    std::vector<ColorSegment> segments;  // for models that name no skin

    Ref<KelmoButton> kelmoButton;
    Ref<IButton> button;
    Ref<IToggleButton> toggle;
    Ref<ButtonModel> model;
    Ref<Engine::Text> text;
    Ref<Picture> image;
    Ref<Sequence> hightLightSequence;
};

}  // namespace Kelmo
