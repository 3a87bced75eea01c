// What the user sees while the app waits: the spinner, which keeps all touches off, the way out after ten seconds, and
// the dialog for requests that have failed.
#pragma once

#include "account/users/base_user.h"
#include "app/hud/debug_message_panel.h"
#include "app/hud/network_error.h"
#include "core/modelizer.h"
#include "engine/canvas/groups.h"
#include "navigation/screen_router.h"
#include "net/hud/screen_hud_ui.h"
#include "net/hud/spinner_model.h"
#include "net/metrics/metric_manager.h"
#include "ui/buttons/the_button.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

class ScreenHUD_UI : public BehaviourV2, public IScreenHUD_UI {
    DESCRIBED
public:
    static constexpr float SPINNER_METRIC_TIME = 10, NETWORK_CHECK_TIME = 6;  // seconds

    void SetIsFirstEnabled(bool on) override { isFirstEnabled = on; }
    void SetIsSecondEnabled(bool on) override { isSecondEnabled = on; }
    void StartTransition() override;
    void EndTransition() override;
    void ChangeToErrored(int resCode, const Json& resObject) override;
    void ChangeToErroredCancel() override;
    void ShowError(const std::string& message, const std::string& first_command,
                   const std::string& second_command) override;

private:
    void AfterAwake() override;
    void OnUpdate(float) override { NoticeClosedDialog(); }

    void StartSpinner();
    void StopSpinner(int seconds);
    void ChangeToProgress();
    void HideProgress();
    void ChangeToDone();
    void UnblockIfPossible();
    void ShowSpinner();
    void StartTimers();
    void StopTimers();

    // The way out.
    void EnableAbort(bool on) { isAbortEnabled = on; }
    void ShowAbortDialog();
    void AbortEarly();
    void OnAbort();
    void OnRetry();

    // The dialog.
    Ref<ButtonModel> DialogButton(std::string_view text, std::string_view command, std::string_view skin) const;
    void ShowDialog(const Ref<GenericModalModel>&);
    void HideAction(const std::string& source);
    void NoticeClosedDialog();
    void HearServer();

    void WhenCurrentUserChanged(const Ref<BaseUser>& current) { user = current; }
    void ShowDebugWindow() { debugMessagePanel->node->SetActive(!debugMessagePanel->node->IsSwitchedOn()); }
    void OnCloseDebugWindow() { debugMessagePanel->node->SetActive(false); }
    Ref<IScreenHUD_UI> provideIScreenHUD() { return Ref<ScreenHUD_UI>(*this); }

    Ref<Babel> babel;
    Ref<SpinnerModel> spinnerModel;
    Ref<IMetricManager> metricManager;
    Ref<IModelizer> modelizer;

    Ref<Node> hudCanvas;  // all that there is to see
    Ref<Node> spinnerV2;
    Ref<CanvasGroup> abortCG;
    Ref<Text> cancelTitle, cancelText;
    Ref<TheButton> cancelButton, debugButton;
    Ref<DebugMessagePanel> debugMessagePanel;
    Ref<Sprite> dizzyQ, satelliteQ;

    bool isInTransition = false, isInTransaction = false, isErrored = false;
    bool isFirstEnabled = false, isSecondEnabled = true;
    bool isAbortEnabled = false;
    double startSpinnerTime = 0;
    Ref<Sequence> networkCheck, spinnerMetric;
    Ref<Sequence> hideSequence;
    int delayRetry = 0;
    bool hasHeardServer = false;  // since the dialog came
    Ref<Route> modelRoute;  // of the dialog, while it is up
    bool isDialogShown = false;
    Ref<BaseUser> user;
};

}  // namespace Kelmo
