#include "home/lists/mission_row.h"
#include "engine/scene/setting.h"
#include "ui/buttons/chosen_row.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionRow,
    extends<PlayTile>(),
    inject<&T::babel>(),
    child<&T::label>(), child<&T::contentImage>("image"), child<&T::betaLabel>("beta"),
    child<&T::state>(), child<&T::done>(), child<&T::cards>(),
    child<&T::next>(), child<&T::arrow>(), child<&T::track>())

void MissionRow::SetGraphics(const MissionTrainerModel& mission) {
    ShowTitle(mission.title, longestTitle);
    contentImage->ApplyModel(mission.image_url);
    ShowProgress(mission);
    state->text = StateOf(mission);
    cards->SetActive(mission.IsCardMission());
    done->SetActive(mission.is_completed);
    next->node->SetActive(!mission.is_completed);
    track->node->SetActive(!mission.is_completed && mission.levels_progress > 0);

    const SkinModel& skin = *Skinner()->Skin();
    track->color = skin.bar;
    next->color = skin.Light();
    arrow->color = state->color = skin.Dark();
}

void MissionRow::ShowChosen(bool isChosen) {
    node->Get<ChosenRow>()->Show(isChosen);
    next->node->SetActive(next->node->IsSwitchedOn() && !isChosen);
    const SkinModel& skin = *Skinner()->Skin();
    label->color = isChosen ? Color() : skin.VeryDark();
    state->color = isChosen ? Color() : skin.Dark();
}

std::string MissionRow::StateOf(const MissionTrainerModel& mission) const {
    if (mission.is_completed) return babel->GetText("Done!");
    if (mission.levels_progress == 0) return babel->GetText("New");
    if (mission.IsCardMission()) return mission.adaptive_score_text;
    return babel->GetText("{0} of {1}", mission.CompletedLevels(), mission.quizzes.size());
}

}  // namespace Kelmo::App::Mission
