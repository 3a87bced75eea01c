// How a mission ends: with the end screen, or with what stands in its place.
#include "net/metrics/attribution_event.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/player/mission_player_manager.h"
#include "mission/question/mission_screen.h"
#include "mission/session/mission_endscreen_model.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::Mission {

void MissionPlayerManager::DoEndScreen() {
    bus->Publish(MissionSignals::cmd_mission_state_change, MissionSignals::MissionStartScreen_EndScreen);
    quizSessionManager->isRewardGiven = true;
    const QuizSessionManager& played = *quizSessionManager;
    if (HidesPanels()) return bus->Publish(ScreenStackSignals::cmd_Back);
    if (currentQuiz->preview_mode) return ShowPreviewEndScreen();
    if (!currentQuiz->show_feedback()) bus->Publish(ContentSignals::cmd_content_root_category_item_refresh);
    if (currentQuiz->IsStarterTest()) bus->Publish(ContentSignals::cmd_content_root_refresh);
    if (ShowProviderScreen()) return;

    played.progressState->xp_level = playerDataModel->xp_level;
    const auto model = Make<MissionEndscreenModel>();
    model->current_mission = currentQuiz;
    model->suggested_mission = played.suggested_mission;
    model->level_title = currentQuiz->level_title;
    model->progress = played.progressState;
    model->xp_before = xpBefore;
    model->game_session_id = played.game_session_id;
    model->ask_for_app_review = played.ask_for_app_review;
    model->guided_demo_endscreen = played.guided_demo_endscreen;
    const IMissionScreenModel screen{model, Make<MissionContext>(bus)};
    bus->Publish(MissionSignals::cmd_mission_playlist_endscreen_show, screen);
    Send("quiz-ended", false);
}

bool MissionPlayerManager::ShowProviderScreen() {
    const Ref<ProviderMessageScreenModel> message = quizSessionManager->ProviderMessage();
    if (!message) return false;
    const Ref<SuggestedMission>& next = quizSessionManager->suggested_mission;
    message->command = MissionSignals::cmd_mission_refresh_lexora_finish;
    if (next) message->command = MissionSignals::cmd_mission_refresh_lexora;
    message->source = next ? next->model : nullptr;
    bus->Publish(HomeSignals::cmd_orvanta_home_show_lexora_provider_screen, message);
    return true;
}

void MissionPlayerManager::ShowPreviewEndScreen() {
    const auto model = Make<MissionEndscreenModel>();
    model->button_response = Guarded(*this, [this, quiz = currentQuiz] { StartMission(quiz); });
    const IMissionScreenModel screen{model, Make<MissionContext>(bus)};
    bus->Publish(MissionSignals::cmd_question_preview_endscreen_show, screen);
}

void MissionPlayerManager::Send(const char* event, bool restricToDemo) {
    bus->Publish(AttributionSignals::cmd_Attribution_Send_Event,
                 AttributionEventData{.eventName = event,
                                      .eventData = {{"mission_path", currentQuiz->MissionPath()}},
                                      .restricToDemo = restricToDemo});
}

}  // namespace Kelmo::App::Mission
