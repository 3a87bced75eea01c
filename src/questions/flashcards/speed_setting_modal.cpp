#include "questions/flashcards/speed_setting_modal.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeedSettingModal,
    child<&T::slider>(), child<&T::previewCard>(),
    on<&T::HideMe>(ExtremeMultiSelectSignals::CLOSEMODAL))

void SpeedSettingModal::AfterAwake() {
    slider->onValueChanged.Add(*this, [this](float value) { clutchSliderChanged(value); });
}

void SpeedSettingModal::Init(const Ref<FlashcardsModel>& edited) {
    model = edited;
    slider->SetValueWithoutNotify(static_cast<float>(model->revealStep));
    clutchSliderChanged(slider->Value());
}

void SpeedSettingModal::clutchSliderChanged(float value) {
    bus->Publish(ExtremeMultiSelectSignals::SETREVEALSTEP, static_cast<int>(value));
    StartPreview();
}

void SpeedSettingModal::StartPreview() {
    constexpr float hiddenFor = 0.35f;
    SafeKill(preview);
    previewCard->SetActive(true);
    preview = Animate(EndsWhen::SwitchedOff)
        .Wait(model->SecondLook())
        .Call([this] { previewCard->SetActive(false); })
        .Wait(hiddenFor)
        .Call([this] { previewCard->SetActive(true); })
        .Repeat();
}

}  // namespace Kelmo::App::Mission
