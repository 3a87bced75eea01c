// What pages of settings are made of: switches, alone or in groups, and sliders.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/text/text.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/the_switch.h"
#include "ui/images/image_reference.h"
#include "ui/skins/segmentation.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo {

Ref<SkinModel> SkinOfAge(std::span<const ColorSegment>, SegmentsEnum);  // the youngest's where the age has none

struct SettingsToggleModel {
    std::string title;
    std::string description = {};
    ImagesEnum iconImage = ImagesEnum::NoImage;
    bool controlsEnabled = true;
    Ref<SkinModel> enabledSkin = {}, disabledSkin = {};  // without both, the switch keeps its own colours
    bool initialValue = false;
    std::function<void(bool, TheSwitch&)> OnValueChanged = {};
};

class SettingsToggle : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(SettingsToggleModel);
    void SetVisualState(bool on) { theSwitch->SetValueWithoutNotify(on); }

private:
    void AfterAwake() override;
    void WhenSwitched(bool);
    void Paint();

    Ref<TheSwitch> theSwitch;
    Ref<BevelSkinner> handle;
    Ref<ImageReference> icon;
    Ref<Text> label, description;
    SettingsToggleModel model;
};

struct SettingsGroupModel {
    std::string headerText;
    std::vector<SettingsToggleModel> toggleModels;
    std::vector<Ref<ButtonModel>> allButtonModels = {};  // below the switches
    bool buttonsEnabled = true;
};

class SettingsGroup : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyGroupModel(const SettingsGroupModel&);
    void SetAllToggleVisualState(bool);
    void PutButtonsOn(Node& panel) { buttons->node->SetParent(panel); }  // below what stands there

private:
    Ref<Text> heading;
    Ref<ListBuilder> toggles, buttons;
};

struct SliderModel {
    std::string SliderName;
    ImagesEnum Icon = ImagesEnum::NoImage;
    std::function<void(float)> OnSliderValueChanged;
};

class SettingsSlider : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const SliderModel&);
    void SetValue(float value) { slider->SetValue(value); }

private:
    Ref<ImageReference> icon;
    Ref<Text> label;
    Ref<SliderPro> slider;
};

}  // namespace Kelmo
