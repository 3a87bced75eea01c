#include "minigames/runner/screen/proxy_screen.h"

#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQProxyScreenManager,
    inject<&T::playerPrefManager, &T::runnerManager>(),
    property<&T::CountDownAnimator, &T::BoardingAnimator>(),
    child<&T::veilAndButton>(),
    on<&T::SetProxyScreenProperties>(SignalsThreeWayQ::cmd_On_Scene_Loaded))
DESCRIBE(ThreeWayQProxyScreen,
    property<&T::PauseManagerParentGo, &T::timeScaler>(),
    child<&T::proxyManager>("ProxyManager"),
    on<&T::WhenRunEnds>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected),
    on<&T::WhenGameFinished>(SignalsThreeWayQ::cmd_Game_Finished),
    on<&T::OnPauseButtonClick>(GameSignals::cmd_3wayq_mission_header_pause_click),
    on<&T::OnClickBtnContinue>(SignalsThreeWayQ::cmd_Pause_Screen_Continue_Clicked),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

void ThreeWayQProxyScreenManager::ApplyModelMe(const Payload&, const Ref<App::Mission::MissionContext>&) {
    bus->Publish(SignalsThreeWayQ::cmd_Play_Game, runnerManager->RunnerLevel);
}

// Both animations may still show something of a run that was broken off.
void ThreeWayQProxyScreenManager::SetProxyScreenProperties() {
    for (const Ref<Animator>& animator : {CountDownAnimator, BoardingAnimator}) {
        animator->SetEnabled(true);
        animator->Reset();
    }
    SetIsOnBoarding(playerPrefManager->ThreeWayQCheckShouldOnBoardAndSetKey(runnerManager->RunnerLevel));
}

void ThreeWayQProxyScreenManager::SetIsOnBoarding(bool isOnBoarding) {
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Setter_Boarding_Animator, BoardingAnimator);
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Setter_Boarding_State, isOnBoarding);
}

void ThreeWayQProxyScreenManager::WhenGameFinished(bool isWin) {
    BoardingAnimator->Reset();
    veilAndButton->Show();
    bus->Publish(SignalsThreeWayQ::cmd_Show_VeilAndContinueButton, isWin);
    bus->Publish(SignalsThreeWayQ::cmd_Collect_Data);
}

// ---- the screen ----

void ThreeWayQProxyScreen::AfterAwake() {
    pauseManager = PauseManagerParentGo->GetBelow<ThreeWayQPauseScreenManager>();
    pauseManager->SetTimeScaler(timeScaler);
}

void ThreeWayQProxyScreen::ApplyModel(const Payload& model, const Ref<App::Mission::MissionContext>& context) {
    isUnderWay = true;
    game = Game::Playing;
    proxyManager->ApplyModelMe(model, context);
    pauseManager->SetSelfStatus(false);
}

// Whoever comes back to the app finds the run waiting.
void ThreeWayQProxyScreen::OnAppPaused(bool on) {
    if (on && isUnderWay) pauseManager->StopAtOnce();
}

void ThreeWayQProxyScreen::CloseGame() {
    if (proxyManager) proxyManager->OnDisableMe();
}

}  // namespace Kelmo::Runner
