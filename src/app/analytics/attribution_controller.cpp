#include "app/analytics/attribution_controller.h"
#include "core/signals/user_signals.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(AttributionController,
    singletonModule(),
    property<&T::isDebug>(),
    inject<&T::localeManager, &T::settings>(),
    providesSingleton<&T::ProvideAttributionController>(),
    on<&T::SendEvent>(AttributionSignals::cmd_Attribution_Send_Event),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged))

void AttributionController::AfterAwake() {
    graph->RegisterModule(*this);
    service = graph->GetOrDefault<IAttributionService>("");
    if (service) service->Start(settings->developerKey, isDebug);
}

void AttributionController::SendEvent(AttributionEventData event) {
    const KelmoLocale locale = localeManager->Locale();
    const bool isDemo = dynamic_cast<ChildUser*>(currentUser.Get()) && currentUser->is_guest_account;
    if ((event.restricToDemo && !isDemo) || (event.restrictToLocale && *event.restrictToLocale != locale)) return;
    event.eventData["locale"] = locale.Name;
    if (service) service->SendEvent(event.eventName, event.eventData);
    const std::string text = FormatText("send out event: {0} from locale {1}", event.eventName, locale.Name);
    Console::Write({ConsoleKind::Plain, text});
}

void AttributionController::FireTestEvent() { SendEvent({"testevent_one", {}}); }

}  // namespace Kelmo
