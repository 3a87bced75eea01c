#include "cardmission/runner/runner_screen.h"
#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "mission/minigames/mini_game_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::CardMission {

DESCRIBE(RunnerScreen,
    applies<&T::ApplyModel>(),
    inject<&T::playerPrefManager, &T::babel, &T::runnerManager>(),
    child<&T::continueContainer>(), child<&T::continueButton>("continue"),
    child<&T::CountDownAnimator>("countdown"), child<&T::BoardingAnimator>("hints"), child<&T::pause>(),
    on<&T::SetProxyScreenProperties>(SignalsThreeWayQ::cmd_On_Scene_Loaded),
    on<&T::WhenCoinCollected>(SignalsThreeWayQ::cmd_Coin_Collected),
    on<&T::WhenRunEnds>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected),
    on<&T::WhenGameFinished>(SignalsThreeWayQ::cmd_Game_Finished),
    on<&T::WhenBack>(MissionSignals::cmd_navigation_close),
    on<&T::Resume>(SignalsThreeWayQ::cmd_Pause_Screen_Continue_Clicked),
    on<&T::LeaveRun>(GameSignals::cmd_lane_chooser_next))

void RunnerScreen::ApplyModel(const Ref<RunnerCardModel>& card) {
    const auto goOn = ButtonFor(babel->GetText("Continue"), MissionSignals::cmd_navigation_close);
    goOn->skin_code = SkinModel::SKIN_CTA_ORANGE;
    continueButton->ApplyModel(goOn);
    runnerManager->StartCard(*card);
}

void RunnerScreen::SetProxyScreenProperties() {
    isUnderWay = true;
    CountDownAnimator->SetEnabled(true);
    CountDownAnimator->Play("Countdown");
    BoardingAnimator->SetEnabled(true);
    const bool isOnBoarding = playerPrefManager->ThreeWayQCheckShouldOnBoardAndSetKey(runnerManager->level_index);
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Setter_Boarding_Animator, BoardingAnimator);
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Setter_Boarding_State, isOnBoarding);
}

void RunnerScreen::WhenGameFinished(bool isWin) {
    runnerManager->EndCard(isWin);
    BoardingAnimator->Reset();
    Animate().InRealTime().Append(To<&Node::position, &Vec2::y>(*continueContainer, 200, 0.5f, ease::OutBack));
}

void RunnerScreen::OnUpdate(float) {
    if (node->stage.keyboard.WentDown(Key::Back)) WhenBack();
}

// Whoever comes back to the app finds the run waiting.
void RunnerScreen::OnAppPaused(bool on) {
    if (on && isUnderWay) pause->StopAtOnce();
}

void RunnerScreen::WhenBack() {
    if (isUnderWay) return pause->Toggle();
    if (runnerManager->HasResult()) LeaveRun();
}

// Who leaves in the middle of a run keeps the coins of it.
void RunnerScreen::LeaveRun() {
    if (runnerManager->continueTapped) return;
    isUnderWay = false;
    pause->SetSelfStatus(false);
    bus->Publish(AudioSignals::cmd_Music_Resume, 0);
    bus->Publish(SignalsThreeWayQ::cmd_Disable_Game);
    runnerManager->EndCard(false);
    runnerManager->Continue();
}

}  // namespace Kelmo::App::CardMission
