// What lies over the runner while it is played as a card: the countdown, its hints, the coins, and the way back.
#pragma once

#include "cardmission/runner/runner_card_player_manager.h"
#include "core/builders/screen_contracts.h"
#include "core/i18n/babel.h"
#include "engine/animation/animator.h"
#include "mission/minigames/run_pause.h"
#include "navigation/screen_interfaces.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/the_button.h"

namespace Kelmo::App::CardMission {

class RunnerScreen : public RouteScreen, public IWorkflowScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<RunnerCardModel>&);  // starts it
    void SetProxyScreenProperties();  // the game is there
    void WhenCoinCollected() { runnerManager->CollectCoin(); }
    void WhenGameFinished(bool isWin);
    void WhenBack() override;  // pauses a run, and leaves one that is over
    bool IsBackDisabled() const override { return true; }  // it goes when the card has ended

private:
    void OnUpdate(float) override;
    void OnAppPaused(bool on) override;
    void WhenRunEnds() { isUnderWay = false; }
    void Resume() { pause->SetSelfStatus(false); }
    void LeaveRun();

    Ref<PlayerPrefManager> playerPrefManager;
    Ref<Babel> babel;
    Ref<RunnerCardPlayerManager> runnerManager;
    Ref<Node> continueContainer;
    Ref<TheButton> continueButton;
    Ref<Animator> CountDownAnimator, BoardingAnimator;
    Ref<IRunPause> pause;
    bool isUnderWay = false;
};

}  // namespace Kelmo::App::CardMission
