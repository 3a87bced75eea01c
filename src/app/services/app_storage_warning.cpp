#include "app/services/app_storage_warning.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(AppStorageWarning,
    inject<&T::babel, &T::screenHUD, &T::spinnerModel>(),
    property<&T::warningIcon>(),
    on<&T::WhenStorageWarning>(WorkflowSignals::cmd_TheApp_StorageWarning))

void AppStorageWarning::WhenStorageWarning() {
    if (std::exchange(appStorageWarningShown, true)) return;
    bus->Publish(AnalyticsSignals::cmd_LogEvent, TextMap{{"event_name", "device-storage-limit"}});
    Start(ShowOnceIdle());
}

// Often it is found out during a login, which ends with new screens in place of all that were there.
Routine AppStorageWarning::ShowOnceIdle() {
    co_await Until([this] { return spinnerModel->TransactionCount() == 0 && !screenHUD->IsInTransition(); });
    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Out of Storage!");
    modal->content = babel->GetText(
        "The storage of your device is full. To keep using the app smoothly, please clear up "
        "some space on your device.");
    modal->sprite = warningIcon;
    modal->buttons = {ButtonFor(babel->GetText("Ok"), ScreenStackSignals::cmd_Back)};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("app_storage_modal"));
}

}  // namespace Kelmo
