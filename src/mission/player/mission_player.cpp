#include "mission/player/mission_player.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionPlayer,
    inject<&T::instructionsManager>(),
    child<&T::instructionsButton>(),
    child<&T::workflow>("questions"),
    on<&T::OnPlaylistReady>(MissionSignals::PLAYLIST_READY),
    on<&T::OnInstructionsModelReady>(InstructionsSignals::model_InGame_Received),
    on<&T::OnQuestionShown>(MissionSignals::SHOW_QUESTION),
    on<&T::OnQuestionAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::DisableInstructionsButton>(MissionSignals::cmd_mission_playlist_endscreen_show,
                                      GameSignals::cmd_lane_chooser_question_proxy_show,
                                      GameSignals::cmd_climber_question_proxy_show))

// Tests do not tell which answers were right: no coins fly, and nothing is heard.
void MissionPlayer::StartMission(const Ref<QuizModel>& quiz) {
    missionItemModel = quiz;
    workflow->SetAudioFeedback(quiz->show_feedback());
    workflow->SetCoinTravelAnimation(quiz->show_feedback());
    instructionsManager->SetModel(nullptr);  // those of the mission before
}

// The button asks for them by their address: they have a screen of their own.
void MissionPlayer::OnInstructionsModelReady(const Ref<InstructionsModel>& instructions) {
    const Ref<GETRequest> request = missionItemModel ? missionItemModel->instructions : nullptr;
    hasInstructions = instructions && request;
    ShowInstructionsButton(hasInstructions);
    const auto open = Make<ButtonModel>();
    open->SetCommand(InstructionsSignals::cmd_Icon_Click, request);
    open->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    instructionsButton->ApplyModel(open);
}

// A game has hidden the button.
void MissionPlayer::OnQuestionShown() {
    ShowInstructionsButton(hasInstructions);
    SetInstructionsClickable(true);
}

// It stands in the header, where it covers no question, and the bar of progress makes room for it.
void MissionPlayer::ShowInstructionsButton(bool on) {
    constexpr float room = 128;
    Node& button = *instructionsButton->node;
    if (button.IsSwitchedOn() == on) return;
    button.SetActive(on);
    Node& track = *button.Parent()->Find("track");
    track.SetOffsets({{on ? room : 0, 0}, track.Offsets().max});
}

void MissionPlayer::SetInstructionsClickable(bool on) {
    instructionsButton->node->Get<OpenInstructionsButton>()->SetIsClickable(on);
}

}  // namespace Kelmo::App::Mission
