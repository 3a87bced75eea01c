#include "home/lists/mission_panel.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionPanel,
    inject<&T::babel, &T::skinSet>(),
    child<&T::pictureGround>("ground"), child<&T::icon>("picture"), child<&T::title>(), child<&T::description>(),
    child<&T::progressBar>("levels"), child<&T::callToAction>("CTA"))

void MissionPanel::AfterAwake() {
    progressBar->onSelectionChanged.Add(*this, [this] { OnSelectionChanged(); });
}

void MissionPanel::PreloadModel(const Ref<MissionTrainerModel>& mission) {
    ShowLook(*mission);
    description->text.clear();
    progressBar->node->SetActive(false);
    callToAction->node->SetActive(false);
}

void MissionPanel::ApplyModel(const Ref<MissionTrainerModel>& mission) {
    ShowLook(*mission);
    description->text = mission->description;
    progressBar->ApplyModel(mission, Components::MissionProgressBar::State::Default, nullptr);
    OnSelectionChanged();
}

void MissionPanel::ShowLook(const MissionTrainerModel& mission) {
    pictureGround->ApplyModel(ESkinColor::Secondary, mission.skin_code);
    icon->ApplyModel(mission.image_url);
    const Ref<SkinModel> skin = skinSet->NameToSkin(mission.skin_code);
    title->text = mission.title;
    title->color = skin->VeryDark();
    description->color = skin->Dark();
}

void MissionPanel::OnSelectionChanged() {
    const Ref<QuizModel> quiz = progressBar->SelectedQuiz();
    callToAction->node->SetActive(bool(quiz));
    if (!quiz) return;
    const char* const words = quiz->is_completed()     ? "Replay {0}"
                              : quiz->is_in_progress() ? "Continue {0}"
                                                       : "Play {0}";
    const auto play = ButtonFor(babel->GetText(words, quiz->level_title), MissionSignals::cmd_mission_load, quiz);
    play->imageEnum = ImagesEnum::Play;
    play->iconPosition = EIconPosition::Left;
    callToAction->ApplyModel(play);
}

}  // namespace Kelmo::App::Mission
