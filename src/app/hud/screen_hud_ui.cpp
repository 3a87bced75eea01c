#include "app/hud/screen_hud_ui.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo {

DESCRIBE(ScreenHUD_UI,
    singletonModule(),
    inject<&T::babel, &T::spinnerModel, &T::metricManager, &T::modelizer>(),
    child<&T::hudCanvas>("canvas"),
    child<&T::spinnerV2>("spinner"),
    child<&T::abortCG>("leave"),
    child<&T::cancelTitle>(),
    child<&T::cancelText>(),
    child<&T::cancelButton>(),
    child<&T::debugButton>(),
    child<&T::debugMessagePanel>(),
    property<&T::dizzyQ, &T::satelliteQ>(),
    providesSingleton<&T::provideIScreenHUD>(),
    on<&T::HideAction>(ScreenHUDSignals::Button),
    on<&T::ShowSpinner>(ScreenHUDSignals::SpinnerShow),
    on<&T::ShowAbortDialog>(ScreenHUDSignals::SpinnerTooLong, ScreenHUDSignals::AbortDialogShow),
    on<&T::EnableAbort>(ScreenHUDSignals::EnableAbort),
    on<&T::AbortEarly>(ScreenHUDSignals::AbortEarly),
    on<&T::OnAbort>(ScreenHUDSignals::SpinnerAbort),
    on<&T::OnRetry>(ScreenHUDSignals::Retry),
    on<&T::HearServer>(WebSocketSignals::cmd_WebSocket_Got_Welcome),
    on<&T::ShowDebugWindow>(ScreenHUDSignals::ToggleDebugWindow),
    on<&T::OnCloseDebugWindow>(ScreenHUDSignals::CloseDebugWindow),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::EndTransition>(ScreenHUDSignals::CloseScreenHud))

void ScreenHUD_UI::AfterAwake() {
    if (const Ref<Node> place = graph->GetOrDefault<Node>("go://hud-target")) node->SetParent(*place);
    spinnerModel->StartSpinner.Add(*this, [this] { StartSpinner(); });
    spinnerModel->StopSpinner.Add(*this, [this](int seconds) { StopSpinner(seconds); });
    graph->RegisterModule(Ref<Object>(*this));

    debugButton->ApplyModel(ButtonFor("debug", ScreenHUDSignals::ToggleDebugWindow));
    debugButton->node->SetActive(false);
    debugMessagePanel->node->SetActive(false);
    UIExtension::SetVisible(*abortCG, false);
    node->SetActive(false);
}

// ---- waiting ----

void ScreenHUD_UI::StartTransition() {
    isInTransition = true;
    node->SetActive(true);
}

void ScreenHUD_UI::EndTransition() {
    isInTransition = false;
    UnblockIfPossible();
}

void ScreenHUD_UI::UnblockIfPossible() {
    logger->Debug("UnblockIfPossible transition: {0} transaction: {1} isErrored {2}", isInTransition, isInTransaction,
                  isErrored);
    if (!isInTransition && !isInTransaction && !isErrored) node->SetActive(false);
}

void ScreenHUD_UI::StartSpinner() {
    startSpinnerTime = node->stage.clock.real;
    bus->Publish(ScreenHUDSignals::SpinnerStart);
    isInTransaction = true;
    node->SetActive(true);
    ChangeToProgress();
}

void ScreenHUD_UI::StopSpinner(int seconds) {
    logger->Debug("---------stop spinner");
    ChangeToDone();
    bus->Publish(ScreenHUDSignals::SpinnerEnd, std::to_string(seconds));
}

void ScreenHUD_UI::ShowSpinner() {
    logger->Debug("---------show spinner");
    spinnerV2->SetActive(true);
}

void ScreenHUD_UI::ChangeToProgress() {
    if (isErrored) return;
    logger->Debug("Change To PROGRESS");
    spinnerV2->SetActive(true);
    StartTimers();
    if (user && user->has_beta_permission) debugButton->node->SetActive(true);
}

void ScreenHUD_UI::HideProgress() {
    isInTransaction = false;
    StopTimers();
    spinnerV2->SetActive(false);
    UIExtension::SetVisible(*abortCG, false);
    debugButton->node->SetActive(false);
    debugMessagePanel->node->SetActive(false);
}

void ScreenHUD_UI::ChangeToDone() {
    HideProgress();
    if (!node->IsSwitchedOn()) return logger->Debug("HUD is not active. so not doing ChangeToDone.");
    logger->Debug("Change to DONE transition: {0}", isInTransition);
    Done();
    UnblockIfPossible();
}

void ScreenHUD_UI::StartTimers() {
    const auto start = [this](Ref<Sequence>& timer, float seconds, std::function<void()> then) {
        if (!timer) timer = Animate().InRealTime().Wait(seconds).Call(std::move(then));
    };
    start(networkCheck, NETWORK_CHECK_TIME, [this] { bus->Publish(ScreenHUDSignals::NetworkCheck); });
    start(spinnerMetric, SPINNER_METRIC_TIME, [this] {
        logger->Debug("Spinner shown for {0} seconds", SPINNER_METRIC_TIME);
        bus->Publish(ScreenHUDSignals::SpinnerTooLong, std::to_string(static_cast<int>(SPINNER_METRIC_TIME)));
    });
}

void ScreenHUD_UI::StopTimers() {
    SafeKill(networkCheck);
    SafeKill(spinnerMetric);
}

// ---- the way out ----

void ScreenHUD_UI::ShowAbortDialog() {
    if (!isAbortEnabled) return;
    const std::string words = babel->GetText("It's taking some time... You can wait a bit more or leave and try again");
    const std::size_t pause = std::min(words.find("… "), words.find("... "));
    const std::size_t rest = words.find(' ', pause);
    cancelTitle->text = words.substr(0, rest);
    cancelText->text = rest == words.npos ? "" : words.substr(rest + 1);
    cancelButton->ApplyModel(ButtonFor(babel->GetText("Leave"), ScreenHUDSignals::AbortEarly));
    UIExtension::SetVisible(*abortCG, true);
}

void ScreenHUD_UI::AbortEarly() {
    const float seconds = static_cast<float>(node->stage.clock.real - startSpinnerTime);
    metricManager->LogEvent({{"event_name", "user-spinner-cancelled"}, {"time", FormatText("{0}", seconds)}});
    bus->Publish(ScreenHUDSignals::SpinnerAbort);
}

// Whoever hears that it is given up may begin something else at once, which is waited for like anything.
void ScreenHUD_UI::OnAbort() {
    isErrored = false;
    HideProgress();
    Abort();
    if (spinnerModel->TransactionCount() == 0) ChangeToDone();
}

void ScreenHUD_UI::OnRetry() {
    isErrored = false;
    ChangeToProgress();
    Retry();
}

}  // namespace Kelmo
