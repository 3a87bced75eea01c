// Views of the HUD that show nothing.
#pragma once

#include "core/behaviour_v2.h"
#include "net/hud/screen_hud_ui.h"

namespace Kelmo::TDD {

// Takes the calls that only change the look and does nothing, so that a derived mock has just
// ChangeToErrored and ShowError left to write.
class InvisibleHUD : public Object, public IScreenHUD_UI {
public:
    void SetIsFirstEnabled(bool) override {}
    void SetIsSecondEnabled(bool) override {}
    void StartTransition() override {}
    void EndTransition() override {}
    void ChangeToErroredCancel() override {}
};

// Gives up failed requests at once, and presses both buttons of every error.
class IScreenHUDMock : public InvisibleHUD {
    DESCRIBED

public:
    explicit IScreenHUDMock(Ref<Bus> bus) : bus(std::move(bus)) {}

    void ChangeToErrored(int resCode, const Json& resObject) override;
    void ShowError(const std::string& message, const std::string& first_command,
                   const std::string& second_command) override;
    void ChangeToProgress();
    void ChangeToDone();
    void OnRetry();

private:
    SmartLogger& logger = SmartLogger::GetLogger("Kelmo.TDD.Modules.IScreenHUDMock");
    // Carries the commands that ShowError publishes.
    const Ref<Bus> bus;
};

// Registers itself on waking, after which the graph can answer a request for IScreenHUD_UI with
// the mock that gives up at once.
class IScreenHUDMockModule : public BehaviourV2 {
    DESCRIBED

    void AfterAwake() override { graph->RegisterModule(*this); }
    // Taking the concrete mock as a parameter leaves its making to the graph, which also finds the
    // bus for its constructor.
    Ref<IScreenHUD_UI> provideScreenHUD(Ref<IScreenHUDMock> mock) { return mock; }
};

// Leaves failed requests waiting until the test decides.
class ScreenHUDMock : public InvisibleHUD {
    DESCRIBED

public:
    // Calls neither Retry nor Abort, so the request stays open until RetryOperations or
    // AbortOperations is called.
    void ChangeToErrored(int, const Json&) override { logger.Debug("ChangeToErrored"); }
    void ShowError(const std::string& message, const std::string&, const std::string&) override;
    void RetryOperations();
    void AbortOperations();

private:
    SmartLogger& logger = SmartLogger::GetLogger<ScreenHUDMock>();
};

}  // namespace Kelmo::TDD
