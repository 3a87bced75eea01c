#include "home/lists/missions_list_screen.h"
#include "app/signals/workflow_signals.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "home/content/theme_models.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionsListScreen,
    inject<&T::babel, &T::dataManager>(),
    child<&T::header>(), child<&T::pictureGround>("ground"), child<&T::icon>("picture"), child<&T::description>(),
    child<&T::progressBar>("levels"), child<&T::callToAction>("CTA"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::RefreshMissionBar>(MissionSignals::cmd_content_root_trainer_refresh))

void MissionsListScreen::AfterAwake() {
    progressBar->onSelectionChanged.Add(*this, [this] { OnSelectionChanged(); });
}

void MissionsListScreen::OnEnabled() {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true);
}

void MissionsListScreen::PreloadModel(const Ref<MissionTrainerModel>& tile) {
    if (!tile) return;
    trainer = tile;
    ShowLook(*tile);
    description->text.clear();
    progressBar->node->SetActive(false);
    callToAction->node->SetActive(false);
}

void MissionsListScreen::ApplyModel(const Ref<MissionTrainerModel>& loaded) {
    trainer = loaded;
    ShowLook(*trainer);
    RefreshMissionBar(trainer);
}

void MissionsListScreen::ShowLook(const MissionTrainerModel& mission) {
    header->ApplyModel(mission.title, mission.skin_code);
    pictureGround->ApplyModel(ESkinColor::Secondary, mission.skin_code);
    icon->ApplyModel(mission.image_url);
}

void MissionsListScreen::RefreshMissionBar(const Ref<MissionTrainerModel>& mission) {
    header->ApplyModel(mission->title, mission->skin_code);
    description->text = mission->description;
    progressBar->ApplyModel(mission, Components::MissionProgressBar::State::Default, nullptr);
    OnSelectionChanged();
}

void MissionsListScreen::OnSelectionChanged() {
    const Ref<QuizModel> quiz = progressBar->SelectedQuiz();
    callToAction->node->SetActive(bool(quiz));
    if (!quiz) return;
    const char* const words = quiz->is_completed() ? "Replay {0}" : quiz->is_in_progress() ? "Continue {0}" : "Play {0}";
    const auto play = Make<ButtonModel>();
    play->text = babel->GetText(words, quiz->level_title);
    play->command = MissionSignals::cmd_mission_load;
    play->source = quiz;
    play->imageEnum = ImagesEnum::Play;
    play->iconPosition = EIconPosition::Left;
    callToAction->ApplyModel(play);
}

void MissionsListScreen::Refresh() {
    if (!trainer) return;
    if (const Ref<GETRequest>& themes = trainer->refresh_theme_url) {
        themes->background = themes->no_cache = true;
        dataManager->GET<ThemesListModel>(themes, [bus = bus](const Ref<ThemesListModel>& list) {
            bus->Publish("cmd://themed-home/refresh-themes", list);
        });
    }
    if (trainer->href.empty()) return;
    dataManager->GET<MissionTrainerModel>(Make<GETRequest>(trainer->href),
                                          [self = Weak<MissionsListScreen>(*this)](const Ref<MissionTrainerModel>& loaded) {
        if (self.Get()) self.Get()->ApplyModel(loaded);
    });
}

}  // namespace Kelmo::App::Mission
