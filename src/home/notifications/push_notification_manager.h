// Takes what the system has received for the app: its own address for such messages, and messages to its accounts.
// One for another account than that of the moment logs in the other first.
#pragma once

#include "account/login/login_manager.h"
#include "core/behaviour_v2.h"
#include "core/platform/pushnotification_wrapper.h"
#include "engine/device/device.h"

namespace Kelmo {

class IPushNotificationManager {
public:
    virtual ~IPushNotificationManager() = default;
    virtual void CheckForPushMessages() = 0;
    virtual void RegisterForPushNotification() = 0;  // asks the user, where the system wants that
};

class PushNotificationManager : public BehaviourV2, public IPushNotificationManager {
    DESCRIBED
public:
    Ref<IPushNotificationManager> ProvideManager() { return Ref<PushNotificationManager>(*this); }

    void CheckForPushMessages() override;
    void RegisterForPushNotification() override {}  // on a desktop, apps may always notify

    void RemoteNotificationFromUnified(const Ref<PushnotificationWrapper>&);  // what was there before the main scene
    void ReceivedRemoteNotification(const std::string& text);                 // while the app is in use

private:
    struct NotificationLite {
        Json data;
        std::string forUserId;
        std::string push_type;
    };

    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }
    void OnStarted() override { Start(ReceiveWhileInUse()); }
    void OnAppPaused(bool on) override { isInUse = !on; }
    Routine ReceiveWhileInUse();
    std::optional<NotificationLite> Read(const std::string& text, bool background);
    Ref<BaseUser> Queue(const std::vector<std::string>& texts, const std::string& currentUser);
    void ForwardMessages();

    Ref<Device> device;
    Ref<IUserManager> userManager;
    Ref<ILoginManager> loginManager;
    std::deque<NotificationLite> messageQueue;
    bool isInUse = true;
};

}  // namespace Kelmo
