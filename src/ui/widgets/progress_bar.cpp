#include "ui/widgets/progress_bar.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ProgressBar, inject<&T::skinSet>(), property<&T::track, &T::bar, &T::skin, &T::skinCode>())
DESCRIBE(TheProgressBar,
    inject<&T::skinSet>(),
    property<&T::skin, &T::backgroundImage, &T::fillImage, &T::track, &T::bar>())

// ---- stretched ----

void ProgressBar::ApplyModel(const ProgressBarModel& model) {
    ApplyModel_ProgressOnly(model);
    ApplySkin(model.skin, model.skin_code);
}

void ProgressBar::ApplyModel_ProgressOnly(const ProgressBarModel& model) {
    node->SetActive(model.enabled);
    UpdateProgress(model.progress);
}

void ProgressBar::ApplyModel_AlwaysVisible(const ProgressBarModel& model) {
    UpdateProgress(model.progress);
    ApplySkin(model.skin, model.skin_code);
}

void ProgressBar::ApplySkin(const Ref<SkinModel>& model, const std::string& skin_code) {
    skin = model;
    skinCode = skin_code;
    if (!skin && !skinCode.empty()) skin = skinSet->NameToSkin(skinCode);
    if (!skin) return;
    track->color = skin->track;
    bar->color = skin->bar;
}

void ProgressBar::UpdateProgress(float progress) {
    constexpr float nothing = 0.001f;
    bar->node->anchors.max = {progress, 1};
    bar->node->SetActive(std::abs(progress) > nothing);
    bar->sprite = std::abs(progress - 1) < nothing ? track->sprite : ownSprite;
}

// ---- filled ----

void TheProgressBar::ApplyModel(const ProgressBarModel& model, ESkinColor trackColor, ESkinColor barColor) {
    track = trackColor;
    bar = barColor;
    skin = model.skin_code.empty() ? model.skin : skinSet->NameToSkin(model.skin_code);
    fillImage->filled = model.progress;
    UpdateSkin();
}

void TheProgressBar::ApplyModel(const ProgressBarModel& model, Color trackColor, Color barColor) {
    const auto colors = Make<SkinModel>();
    colors->secondary_dark = trackColor;
    colors->light = barColor;
    ApplyModel({.progress = model.progress, .skin = colors}, ESkinColor::SecondaryDark, ESkinColor::Light);
}

void TheProgressBar::UpdateSkin() {
    if (!skin) return;
    if (backgroundImage) backgroundImage->color = (*skin)[track];
    if (fillImage) fillImage->color = (*skin)[bar];
}

void TheProgressBar::OnDisabled() { node->stage.jobs.StopTweens(this); }

}  // namespace Kelmo
