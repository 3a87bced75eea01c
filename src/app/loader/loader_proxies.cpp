#include "app/loader/loader_proxies.h"
#include "core/object_graph.h"
#include "core/platform/platform.h"
#include "core/signals/login_signals.h"
#include "core/signals/notification_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(DeeplinkProxy, property<&T::unifiedLoginChannel>())
DESCRIBE(PushNotificationProxy,
    property<&T::unifiedLoginChannel>(),
    on<&T::WaitForLoginManager>(LoginSignals::model_LoginManagerUpdated))

void DeeplinkProxy::OnStarted() {
    if (!node->stage.Shared<Platform>().device->lastLink.empty()) unifiedLoginChannel->LoadKelmoOriginal();
}

void DeeplinkProxy::OnEnabled() {
    node->stage.Shared<Platform>().device->linkOpened.Add(*this, [this](const std::string&) {
        unifiedLoginChannel->LoadKelmoOriginal();
    });
}

void DeeplinkProxy::OnDisabled() { node->stage.Shared<Platform>().device->linkOpened.Remove(*this); }

void PushNotificationProxy::OnStarted() {
    unifiedLoginChannel->KelmoOriginalLoaded.Add(*this, [this] { ObjectGraph::main->Get<Bus>()->Register(*this); });
    pushnotificationWrapper = Make<PushnotificationWrapper>();
    pushnotificationWrapper->messages = node->stage.Shared<Platform>().device->TakePushes();

    // A message that only brings the device's push address can wait for the login.
    const auto isNews = [](const std::string& message) { return message.find("FCMToken") == message.npos; };
    if (std::ranges::any_of(pushnotificationWrapper->messages, isNews)) unifiedLoginChannel->LoadKelmoOriginal();
}

void PushNotificationProxy::WaitForLoginManager(bool) {
    if (pushnotificationWrapper->messages.empty()) return;
    const Ref<Bus> bus = ObjectGraph::main->Get<Bus>();
    bus->Publish(PushNotificationSignals::cmd_Pushnotification_login, pushnotificationWrapper);
}

}  // namespace Kelmo
