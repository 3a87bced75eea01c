#include "mission/player/mission_workflow.h"
#include "core/audio/audio_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/transition_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionWorkflow,
    applies<&T::ApplyModel>(),
    inject<&T::timeline, &T::screenRouter>(),
    on<&T::StartMission>(MissionSignals::cmd_mission_start),
    on<&T::Back>(MissionSignals::cmd_mission_aborted, WorkflowSignals::cmd_Navigation_Back),
    on<&T::WhenSuggestedNextMissionTapped>(MissionSignals::cmd_mission_playlist_suggested_mission_tapped),
    on<&T::MissionProgressUpdated>(MissionSignals::cmd_mission_progress_updated),
    on<&T::WhenSuggestedMissionChanged>(MissionSignals::cmd_mission_suggested_mission_type))

void MissionWorkflow::AfterAwake() {
    missionPlayer = node->Get<MissionPlayer>();
    manager = node->Get<MissionPlayerManager>();
}

void MissionWorkflow::OnEnabled() {
    bus->Publish(MissionSignals::cmd_navstack_skipBack, true);
    bus->Publish(ScreenHUDSignals::EnableAbort, true);  // a spinner that turns long offers "Leave"
}

void MissionWorkflow::OnDisabled() {
    bus->Publish(MissionSignals::cmd_navstack_skipBack, false);
    bus->Publish(ScreenHUDSignals::EnableAbort, false);
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
}

void MissionWorkflow::ApplyModel(const Ref<MissionWorkflowModel>& model) {
    suggestedMissionType.clear();
    progressUpdated = false;
    StartMission(model->missionItemModel);
}

void MissionWorkflow::StartMission(const Ref<QuizModel>& quiz) {
    if (quiz) missionItemModel = quiz;
    bus->Publish(MissionSignals::cmd_mission_state_change, MissionSignals::MissionStartScreen_Start);
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    Play(missionItemModel);
}

void MissionWorkflow::WhenSuggestedNextMissionTapped(const Ref<QuizModel>& quiz) {
    if (!quiz) return Back();  // the server has not sent it along
    if (suggestedMissionType == "PlayTipQuiz") bus->Publish(WorkflowSignals::cmd_TheApp_ClearBetweenScreens);
    bus->Publish(MissionSignals::cmd_mission_state_change, MissionSignals::MissionStartScreen_StartSuggested);
    missionItemModel = quiz;
    Play(quiz);
    bus->Publish(TransitionSignals::cmd_Screen_Transition_Out);
}

void MissionWorkflow::Play(const Ref<QuizModel>& quiz) {
    isLeaving = false;
    missionPlayer->StartMission(quiz);
    manager->StartMission(quiz);
}

// Several requests may tell at once that the child has given up, and each "back" closes a screen. What lies above the
// mission, such as an explanation, goes with it.
void MissionWorkflow::Back() {
    if (std::exchange(isLeaving, true)) return;
    const std::string type(MissionWorkflowModel::Type);
    if (screenRouter->RouteHrefTypeExists(Route(type))) bus->Publish(ScreenStackSignals::cmd_BackTo, type);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

// The mission is over, not only covered by another screen.
void MissionWorkflow::OnDestroyed() {
    if (timeline) timeline->Clear();
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel{"sfx://mission/end-victory", true});
    bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/bossanova", "sfx://music/menu", 4});
    if (progressUpdated) bus->DelayedPublish(HomeSignals::cmd_home_refresh);
    if (!missionItemModel || !missionItemModel->IsStarterTest()) bus->Publish(NotificationSignals::cmd_Resume);
    bus->Publish(MissionSignals::cmd_mission_state_change, "");
}

}  // namespace Kelmo::App::Mission
