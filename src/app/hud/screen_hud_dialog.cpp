// The dialog of the HUD: what it says, and how it closes.
#include "app/hud/screen_hud_ui.h"
#include "core/signals/screen_hud_signals.h"
#include "core/utilities/extensions.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo {

void ScreenHUD_UI::ChangeToErrored(int resCode, const Json& resObject) {
    logger->Debug("Change to ERRORED");
    if (std::exchange(isErrored, true)) return;
    logger->Debug("Change to ERRORED implementation");
    hasHeardServer = false;
    StopTimers();
    const bool hasReply = resObject.is_object();
    const Ref<ErrorResponse> reply = hasReply ? modelizer->Modelize<ErrorResponse>(resObject) : nullptr;
    const NetworkError error(resCode, hasReply, reply ? reply->error.Get() : nullptr, *babel);
    if (resCode == 0) Console::Write({ConsoleKind::Exception, "Network connection lost response 0"});
    if (!isFirstEnabled && !(error.mayHelpToRetry && isSecondEnabled))
        logger->Error("Both Retry and Abort buttons are disabled for error \"{0}\"", resCode);

    node->SetActive(true);
    const auto model = Make<GenericModalModel>();
    model->header = error.title;
    model->content = error.text;
    model->buttons = {DialogButton("HUD_STOP", ScreenHUDSignals::SpinnerAbort, SkinModel::SKIN_CTA_SECONDARY),
                      DialogButton("HUD_RETRY", ScreenHUDSignals::Retry, SkinModel::SKIN_CTA_ORANGE)};
    model->sprite = resCode == 0 ? satelliteQ : dizzyQ;
    ShowDialog(model);
    bus->Publish(ScreenHUDSignals::DialogError, TextMap{{"event_name", "app-error-dialog-shown"},
                                                        {"http_status", std::to_string(resCode)},
                                                        {"error_message", error.message}});
}

void ScreenHUD_UI::ShowError(const std::string& message, const std::string& first_command,
                             const std::string& second_command) {
    node->SetActive(true);
    const auto model = Make<GenericModalModel>();
    model->header = "";
    model->content = message;
    model->buttons.emplace();
    if (!first_command.empty())
        model->buttons->push_back(DialogButton("HUD_STOP", first_command, SkinModel::SKIN_CTA_SECONDARY));
    if (!second_command.empty())
        model->buttons->push_back(DialogButton("HUD_RETRY", second_command, SkinModel::SKIN_CTA_ORANGE));
    model->sprite = dizzyQ;
    ShowDialog(model);
}

Ref<ButtonModel> ScreenHUD_UI::DialogButton(std::string_view text, std::string_view command,
                                            std::string_view skin) const {
    const auto button = ButtonFor(babel->GetText(text), ScreenHUDSignals::Button, std::string(command));
    button->skin_code = skin;
    return button;
}

// Without a cross: whoever closed it that way would leave all that waits for an answer hanging.
void ScreenHUD_UI::ShowDialog(const Ref<GenericModalModel>& model) {
    model->enableBackButton = false;
    spinnerV2->SetActive(false);
    UIExtension::SetVisible(*abortCG, false);
    hudCanvas->SetActive(false);
    isDialogShown = false;
    modelRoute = model->AsRoute("show_error_modal");
    modelRoute->staysOnTop = true;  // a screen may be on its way already
    modelRoute->onComponentInstantiated = Guarded(*this, [this] { isDialogShown = true; });
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modelRoute);
}

// Screens may go all at once, this one with them. That counts as "Stop".
void ScreenHUD_UI::NoticeClosedDialog() {
    if (!modelRoute || !isDialogShown || graph->Get<ScreenRouter>()->RouteInstanceExists(*modelRoute)) return;
    modelRoute = nullptr;
    hudCanvas->SetActive(true);
    if (isErrored) return bus->Publish(ScreenHUDSignals::SpinnerAbort);
    UnblockIfPossible();
}

void ScreenHUD_UI::HideAction(const std::string& source) {
    modelRoute = nullptr;
    hudCanvas->SetActive(true);
    SafeKill(hideSequence, true);
    Sequence& hide = Animate().InRealTime();
    hide.Call([this] { bus->Publish(ScreenStackSignals::cmd_Back); });
    if (source == ScreenHUDSignals::Retry) {
        if (delayRetry <= 3) ++delayRetry;
        const float delay = std::exp2(static_cast<float>(delayRetry));
        logger->Debug("Retry delay ({0})", delay);
        hide.Call([this] { bus->Publish(ScreenHUDSignals::SpinnerShow); }).Wait(hasHeardServer ? 0 : delay);
    }
    hideSequence = hide.Call([this, source] {
        if (!source.empty()) bus->Publish(source);
        UnblockIfPossible();
    });
}

// It is there again, so nobody has to wait any longer before asking it.
void ScreenHUD_UI::HearServer() {
    hasHeardServer = true;
    if (isErrored && !modelRoute) SafeKill(hideSequence, true);
}

// The connection is back, so that what has failed for want of one is sent again.
void ScreenHUD_UI::ChangeToErroredCancel() {
    const Ref<Route> dialog = std::exchange(modelRoute, nullptr);
    if (dialog) dialog->isCancelled = true;
    if (dialog && graph->Get<ScreenRouter>()->CurrentRoute() == dialog) bus->Publish(ScreenStackSignals::cmd_Back);
    hudCanvas->SetActive(true);
    if (!isErrored) return;
    OnRetry();
    if (spinnerModel->TransactionCount() == 0) ChangeToDone();
}

}  // namespace Kelmo
