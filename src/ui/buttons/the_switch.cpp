#include "ui/buttons/the_switch.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(TheSwitch,
    property<&T::background, &T::fillFull, &T::slider, &T::onMark, &T::offMark, &T::skin>(),
    property<&T::bevelAnimator, &T::bevelSkinner, &T::interactable, &T::on>())

void TheSwitch::OnStarted() {
    SetSliderValue(on);
    Paint();
}

void TheSwitch::OnDisabled() { SafeKill(slideMovement, true); }

void TheSwitch::OnClick(Pointer& pointer) {
    if (interactable && pointer.id <= 0) SetIsOn(!on);
}

void TheSwitch::SetIsOn(bool value) {
    on = value;
    SlideTo(on);
    onValueChanged(on);
}

void TheSwitch::SetValueWithoutNotify(bool value) {
    on = value;
    SafeKill(slideMovement);
    SetSliderValue(on);
}

void TheSwitch::SlideTo(float end) {
    SafeKill(slideMovement);  // it may be on its way to the other side, and not have left yet
    if (std::abs(SliderValue() - end) < 0.001f) return;
    slideMovement = Animate().Append(To<&TheSwitch::SliderValue, &TheSwitch::SetSliderValue>(*this, end, 0.1f));
}

void TheSwitch::SetSliderValue(float value) {
    slider->anchors.min.x = slider->anchors.max.x = slider->pivot.x = value;
    fillFull->color.a = value;
    if (onMark) onMark->SetEnabled(value >= 0.5f);
    if (offMark) offMark->SetEnabled(value < 0.5f);
}

// ---- looks ----

void TheSwitch::SetInteractable(bool value) {
    interactable = value;
    UpdateBevel();
    Paint();
}

void TheSwitch::UpdateBevel() {
    if (!bevelAnimator) return;
    if (bevelSkinner && !bevelSkinner->Config()) bevelSkinner->ApplyConfig();
    const Ref<BevelConfig> config = bevelSkinner ? bevelSkinner->Config() : Make<BevelConfig>();
    if (interactable)
        bevelAnimator->SetState(ButtonStates::Normal, config->bevelHeight, 0.2f, ease::OutBack);
    else
        bevelAnimator->SetState(ButtonStates::Disabled, config->bevelDisabledHeight, 0.2f, ease::OutBack);
}

void TheSwitch::ApplySkin(const Ref<SkinModel>& model) {
    skin = model;
    Paint();
}

void TheSwitch::Paint() {
    if (!skin) return;
    background->color = interactable ? skin->Secondary() : skin->Light();
    fillFull->color = skin->Primary().WithAlpha(SliderValue());
    if (onMark) onMark->color = skin->Primary();
    if (offMark) offMark->color = interactable ? skin->Dark() : skin->Light();
}

}  // namespace Kelmo
