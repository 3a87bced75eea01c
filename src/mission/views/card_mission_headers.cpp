#include "mission/views/card_mission_headers.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DiscreteProgressHeaderModel,
    json<&T::header_icon_type, &T::offIcon, &T::max_count, &T::current_count, &T::coins, &T::skin_code>(),
    json<&T::shouldShowCoins, &T::shouldShowPauseButton>())
DESCRIBE(DiscreteProgressHeader,
    inject<&T::skinSet>(),
    child<&T::pauseButton>(),
    child<&T::coinHolder>(),
    child<&T::coinAmount>("label"),
    property<&T::background, &T::progressIconList>(),
    on<&T::ApplyModel>(CardMissionSignals::cmd_card_mission_discrete_progress_init),
    on<&T::ApplyModelProgress>(CardMissionSignals::cmd_card_mission_discrete_progress_update))
DESCRIBE(ContinuousProgressHeaderModel, json<&T::coins, &T::skin_code, &T::progress>())
DESCRIBE(ContinuousProgressHeader,
    inject<&T::skinSet>(),
    child<&T::progressBar>(),
    child<&T::coinAmount>("label"),
    property<&T::skinModel, &T::background>(),
    on<&T::ApplyModel_Progress>(CardMissionSignals::cmd_card_mission_continuous_progress_update))

// ---- Steps

void DiscreteProgressHeader::ApplyModel(const Ref<DiscreteProgressHeaderModel>& model) {
    progressIcons.clear();
    progressIconList->Ensure(model->max_count);
    for (int i = 0; i < model->max_count; ++i) {
        const Ref<HeaderProgressIcon> icon = progressIconList->Resolve<HeaderProgressIcon>(i);
        icon->ApplyModel({.offIcon = model->offIcon.empty() ? "default" : model->offIcon,
                          .onIcon = model->header_icon_type,
                          .on = i < model->current_count,
                          .skin_code = model->skin_code});
        progressIcons.push_back(icon);
    }
    coinAmount->text = std::to_string(model->coins);
    ShowCoinCointer(model->shouldShowCoins);
    ShowPauseCointer(model->shouldShowPauseButton);
    ApplySkin(*skinSet->NameToSkin(model->skin_code));
}

void DiscreteProgressHeader::ApplyModelProgress(const Ref<DiscreteProgressHeaderModel>& progress) {
    float delay = 1.25f;
    bool hasLost = false;
    for (int i = static_cast<int>(progressIcons.size()) - 1; i >= 0; --i) {
        HeaderProgressIcon& icon = *progressIcons[i];
        const bool on = i < progress->current_count;
        if (icon.On() == on) continue;
        icon.ApplyModel(on, false, delay);
        if (on) continue;
        delay += 0.3f;
        hasLost = true;
    }
    if (hasLost) bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://mission-card/lost-progress");
    coinAmount->text = std::to_string(progress->coins);
}

// ---- A bar

void ContinuousProgressHeader::ApplySkin(const Ref<SkinModel>& skin) {
    progressBar->ApplySkin(skin, "");
    background->color = skin->panel;
}

void ContinuousProgressHeader::ApplyModel(const Ref<ContinuousProgressHeaderModel>& model) {
    ApplySkin(skinSet->NameToSkin(model->skin_code));
    ApplyModel_Progress(model);
}

void ContinuousProgressHeader::ApplyModel_Progress(const Ref<ContinuousProgressHeaderModel>& model) {
    progressBar->UpdateProgress(model->progress);
    coinAmount->text = std::to_string(model->coins);
}

}  // namespace Kelmo::App::Mission
