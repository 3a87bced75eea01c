// In place of the manager of the runner's screen, so that the screen can be tried without a mission. It neither starts
// nor stops the runner by itself: there is a button for a run.
#pragma once

#include "engine/animation/animator.h"
#include "minigames/runner/screen/proxy_screen.h"
#include "tools/harness/component_tester.h"

namespace Kelmo::TDD {

class ThreeWayQProxyScreenTestingManager : public ComponentTesterV2, public Runner::IThreeWayQProxyScreenManager {
    DESCRIBED

public:
    void OnEnableMe() override { VeilAndButtonGo->SetActive(false); }
    void OnDisableMe() override {}
    void SetIsOnBoarding(bool) override;
    void WhenGameFinished(bool) override { VeilAndButtonGo->SetActive(true); }
    void Play();
    void ApplyModelMe(const Payload&, const Ref<App::Mission::MissionContext>&) override {}
    void WhenCoinCollected() { ++coins; }

private:
    void AfterAwake() override {}  // it has no cases
    void OnStarted() override;
    void ApplyModel() {}
    void WhenSceneIsLoaded() { SetIsOnBoarding(IS_ON_BOARDING); }

    bool IS_ON_BOARDING = false;
    Ref<Node> VeilAndButtonGo;
    Ref<Animator> BoardingAnimator;
    int coins = 0;
};

}  // namespace Kelmo::TDD
