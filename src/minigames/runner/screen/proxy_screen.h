// The runner as a step of a mission: asks for the game, and holds what lies over it.
#pragma once

#include "minigames/hosting/game_proxy_screen.h"
#include "minigames/runner/screen/overlays.h"
#include "minigames/runner/screen/pause.h"
#include "mission/minigames/runner_manager.h"
#include "mission/question/mission_screen.h"
#include "net/storage/player_pref_manager.h"

namespace Kelmo::Runner {

class IThreeWayQProxyScreenManager {
public:
    virtual ~IThreeWayQProxyScreenManager() = default;

    virtual void OnEnableMe() = 0;
    virtual void OnDisableMe() = 0;
    virtual void SetIsOnBoarding(bool) = 0;
    virtual void WhenGameFinished(bool isWin) = 0;
    virtual void ApplyModelMe(const Payload& model, const Ref<App::Mission::MissionContext>&) = 0;
};

class ThreeWayQProxyScreenManager : public BehaviourV2, public IThreeWayQProxyScreenManager {
    DESCRIBED
public:
    void OnEnableMe() override { veilAndButton->Hide(); }
    void OnDisableMe() override { bus->Publish(SignalsThreeWayQ::cmd_Disable_Game); }
    void SetIsOnBoarding(bool) override;
    void WhenGameFinished(bool isWin) override;
    void ApplyModelMe(const Payload&, const Ref<App::Mission::MissionContext>&) override;

private:
    void SetProxyScreenProperties();

    Ref<PlayerPrefManager> playerPrefManager;
    Ref<App::Mission::RunnerManager> runnerManager;
    Ref<Animator> CountDownAnimator, BoardingAnimator;
    Ref<VeilAndButtonScreen> veilAndButton;
};

class ThreeWayQProxyScreen : public GameProxyScreen, public App::Mission::IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<App::Mission::MissionContext>&) override;

private:
    void AfterAwake() override;
    void OnEnabled() override { proxyManager->OnEnableMe(); }
    void CloseGame() override;
    void OnAppPaused(bool on) override;

    void WhenRunEnds() { isUnderWay = false; }
    void WhenGameFinished(bool isWin) { proxyManager->WhenGameFinished(isWin); }
    void OnPauseButtonClick() { pauseManager->Toggle(); }
    void OnClickBtnContinue() { pauseManager->SetSelfStatus(false); }

    Ref<Node> PauseManagerParentGo;
    Ref<TimeAndAudioScaler> timeScaler;
    Ref<IThreeWayQProxyScreenManager> proxyManager;
    Ref<ThreeWayQPauseScreenManager> pauseManager;
    bool isUnderWay = false;
};

}  // namespace Kelmo::Runner
