#include "parent/settings/settings_widgets.h"
#include "engine/scene/setting.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

DESCRIBE(SettingsToggle,
    child<&T::theSwitch>("switch"), child<&T::handle>("knob"),
    child<&T::icon>(), child<&T::label>(), child<&T::description>())
DESCRIBE(SettingsGroup, child<&T::heading>(), child<&T::toggles>(), child<&T::buttons>())
DESCRIBE(SettingsSlider, child<&T::icon>(), child<&T::label>(), child<&T::slider>())

// ---- a switch ----

Ref<SkinModel> SkinOfAge(std::span<const ColorSegment> skins, SegmentsEnum age) {
    const ColorSegment* const own = Find(skins, age);
    return (own ? own : Find(skins, SegmentsEnum::junior))->skin;
}

void SettingsToggle::AfterAwake() {
    theSwitch->onValueChanged.Add(*this, [this](bool on) { WhenSwitched(on); });
}

void SettingsToggle::ApplyModel(SettingsToggleModel shown) {
    model = std::move(shown);
    label->text = model.title;
    description->text = model.description;
    description->node->SetActive(!model.description.empty());
    icon->node->SetActive(model.iconImage != ImagesEnum::NoImage);
    if (model.iconImage != ImagesEnum::NoImage) icon->SetImage(model.iconImage);
    theSwitch->SetValueWithoutNotify(model.initialValue);
    theSwitch->SetInteractable(model.controlsEnabled);
    if (model.enabledSkin && model.disabledSkin) Paint();
}

void SettingsToggle::Paint() {
    const Ref<SkinModel>& skin = model.controlsEnabled ? model.enabledSkin : model.disabledSkin;
    theSwitch->ApplySkin(skin);
    handle->ApplyModel(skin);
    label->color = model.controlsEnabled ? skin->button_text : skin->button_disabled_text;
}

void SettingsToggle::WhenSwitched(bool on) {
    const auto tell = model.OnValueChanged;  // which may bring another model
    if (!tell) return logger->Error("Model is null for settings toggle!");
    tell(on, *theSwitch);
}

// ---- a group ----

void SettingsGroup::ApplyGroupModel(const SettingsGroupModel& model) {
    heading->text = model.headerText;
    heading->node->SetActive(!model.headerText.empty());
    toggles->Ensure(model.toggleModels.size());
    for (std::size_t i = 0; i < model.toggleModels.size(); ++i)
        toggles->Resolve<SettingsToggle>(i)->ApplyModel(model.toggleModels[i]);

    buttons->node->SetActive(!model.allButtonModels.empty());
    buttons->Ensure(model.allButtonModels.size());
    for (std::size_t i = 0; i < model.allButtonModels.size(); ++i) {
        buttons->Resolve<IButton>(i)->SetInteractable(model.buttonsEnabled);
        buttons->Resolve<KelmoButtonContent>(i)->ApplyModel(model.allButtonModels[i]);
    }
}

void SettingsGroup::SetAllToggleVisualState(bool on) {
    for (std::size_t i = 0; i < toggles->Ensured; ++i) toggles->Resolve<SettingsToggle>(i)->SetVisualState(on);
}

// ---- a slider ----

void SettingsSlider::ApplyModel(const SliderModel& model) {
    icon->SetImage(model.Icon);
    label->text = model.SliderName;
    slider->onValueChanged.Remove(*this);
    if (model.OnSliderValueChanged) slider->onValueChanged.Add(*this, model.OnSliderValueChanged);
}

}  // namespace Kelmo
