#include "home/gems/gem_state_component.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/containers/section.h"

namespace Kelmo::App::Mission {

DESCRIBE(GemStateComponent,
    inject<&T::colors>(),
    property<&T::theProgressBar, &T::dots, &T::gemBackgroundImage, &T::fillImage, &T::imageReference, &T::particles>(),
    property<&T::barFillsUpSound, &T::gemPlingSound>())

void GemStateComponent::ApplyModel(const GemStateComponentModel& shown) {
    model = shown;
    const bool isAhead = model.index > model.gemIndex;
    dots->SetActive(isAhead);
    theProgressBar->node->SetActive(!isAhead);
    theProgressBar->ApplyModel({.progress = model.IsWon() ? 1 : model.startPercentage},
                               (*colors)[EKelmoColor::KelmoJRSecondary], (*colors)[EKelmoColor::KelmoJRNeon]);
    fillImage->filled = model.IsWon() ? 1 : 0;
    fillImage->color = (*colors)[EKelmoColor::KelmoJRNeon];
    gemBackgroundImage->node->scale = {1, 1, 1};
    ShowGem(model.IsWon());
}

void GemStateComponent::ShowGem(bool isWon) {
    imageReference->SetImage(isWon ? ImagesEnum::Gem : ImagesEnum::GemEmpty);
    imageReference->Graphic()->color =
        (*colors)[isWon ? EKelmoColor::TonesWHITE : EKelmoColor::KelmoJRSecondaryDark33];
}

// ---- Animation

void GemStateComponent::Play(const Ref<AudioClip>& clip) { bus->Publish(AudioSignals::cmd_ClipSfx_Play, clip); }

// Without anything to fill, the section is over after a moment; or with the calendar, which takes longer.
void GemStateComponent::AnimateProgressBar() {
    if (model.WaitsForNewWeek()) return;
    Sequence& animation = Animate(EndsWhen::SwitchedOff).Wait(0.8f);
    if (model.IsFull()) {
        animation.Call([this] { bus->Publish(GemSectionSignals::cmd_FinishAnimation); });
        return;
    }
    animation.Insert(0.5f, [this] { Play(barFillsUpSound); })
        .Append(theProgressBar->AnimateBar(std::min(model.endPercentage, 1.0f), 0.5f))
        .Call([this] { PlayGemAnimation(); });
}

void GemStateComponent::PlayGemAnimation() {
    if (model.endPercentage < 1) return bus->Publish(GemSectionSignals::cmd_FinishAnimation);
    ShowGem(true);
    Node& gem = *gemBackgroundImage->node;
    Animate(EndsWhen::SwitchedOff)
        .Append(To<&Picture::filled>(*fillImage, 1, 0.6f, ease::Linear))
        .Insert(0.55f, [this] { Play(gemPlingSound); })
        .Insert(0.7f, [this] { bus->Publish(AudioSignals::cmd_ClipSfx_Stop, barFillsUpSound); })
        .Insert(0.8f, [this] { particles->Play(); })
        .Insert(0.8f, ScaleTo(gem, 1.65f, 0.2f, ease::InOutCubic))
        .Wait(0.25f)
        .Append(ScaleTo(gem, 1, 1, ease::OutElastic))
        .Call([this] { bus->Publish(GemSectionSignals::cmd_InvokePostAnimation); });
}

}  // namespace Kelmo::App::Mission
