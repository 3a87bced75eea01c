#include "home/lists/missions_list_screen.h"
#include "core/audio/audio_signals.h"
#include "core/signals/content_signals.h"
#include "core/signals/themed_home_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "home/content/theme_models.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionsListScreen,
    inject<&T::dataManager>(),
    child<&T::header>(), child<&T::panel>(),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::RefreshMissionBar>(ContentSignals::cmd_content_root_trainer_refresh))

void MissionsListScreen::OnEnabled() {
    header->ShowProgress(0, 0);  // it names the subject, of which this is one mission
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true);
}

void MissionsListScreen::PreloadModel(const Ref<MissionTrainerModel>& tile) {
    if (!tile) return;
    trainer = tile;
    header->ApplyModel(tile->subject_title, tile->skin_code, tile->subject_image_url);
    panel->PreloadModel(tile);
}

void MissionsListScreen::ApplyModel(const Ref<MissionTrainerModel>& loaded) { RefreshMissionBar(loaded); }

void MissionsListScreen::RefreshMissionBar(const Ref<MissionTrainerModel>& mission) {
    trainer = mission;
    header->ApplyModel(mission->subject_title, mission->skin_code, mission->subject_image_url);
    panel->ApplyModel(mission);
}

void RefreshThemes(const MissionTrainerModel& played, IDataManager& dataManager, const Ref<Bus>& bus) {
    const Ref<GETRequest>& themes = played.refresh_theme_url;
    if (!themes) return;
    themes->background = themes->no_cache = true;
    dataManager.GET<ThemesListModel>(
        themes, [bus](const Ref<ThemesListModel>& list) { bus->Publish(ThemedHomeSignals::cmd_RefreshThemes, list); });
}

void MissionsListScreen::Refresh() {
    if (!trainer) return;
    RefreshThemes(*trainer, *dataManager, bus);
    if (trainer->href.empty()) return;
    const auto show = Guarded(*this, [this](const Ref<MissionTrainerModel>& loaded) { ApplyModel(loaded); });
    dataManager->GET<MissionTrainerModel>(Make<GETRequest>(trainer->href), show);
}

}  // namespace Kelmo::App::Mission
