#include "mission/player/mission_player.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionPlayer,
    child<&T::instructionsButton>(),
    child<&T::workflow>("questions"),
    on<&T::OnInstructionsModelReady>(MissionSignals::model_instructions_in_game_received),
    on<&T::OnQuestionShown>(MissionSignals::SHOW_QUESTION),
    on<&T::OnQuestionAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::DisableInstructionsButton>(MissionSignals::cmd_mission_playlist_endscreen_show,
                                      GameSignals::cmd_lane_chooser_question_proxy_show))

// Tests do not tell which answers were right: no coins fly, and nothing is heard.
void MissionPlayer::StartMission(const Ref<QuizModel>& quiz) {
    missionItemModel = quiz;
    workflow->SetAudioFeedback(quiz->show_feedback());
    workflow->SetCoinTravelAnimation(quiz->show_feedback());
    OfferInstructions();
}

void MissionPlayer::OnInstructionsModelReady(const Ref<Object>& instructions) {
    instructionsModel = instructions;
    OfferInstructions();
}

// They may come before the mission. The button asks for them by their address: they have a screen of their own.
void MissionPlayer::OfferInstructions() {
    const Ref<GETRequest> request = missionItemModel ? missionItemModel->instructions : nullptr;
    instructionsButton->node->SetActive(instructionsModel && request);
    const auto open = Make<ButtonModel>();
    open->command = MissionSignals::cmd_mission_instructions_open;
    open->source = request;
    open->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    instructionsButton->ApplyModel(open);
}

void MissionPlayer::SetInstructionsClickable(bool on) { instructionsButton->node->Get<IButton>()->SetInteractable(on); }

}  // namespace Kelmo::App::Mission
