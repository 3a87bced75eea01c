// Shows what users are to know while the app runs: one toast at a time, none during a question, and a single one for
// all that have come meanwhile.
#pragma once

#include "core/i18n/babel.h"
#include "core/modelizer.h"
#include "home/notifications/notification_message_managers.h"
#include "home/notifications/play_time.h"
#include "home/notifications/push_notification_manager.h"

namespace Kelmo {

class NotificationMessageManager : public Object {
    DESCRIBED
public:
    NotificationMessageManager(const Ref<Bus>&, Ref<ILoginManager>, Ref<IPushNotificationManager>, Ref<IModelizer>,
                               Ref<NotificationMessageUIModelSet>, Ref<PlayTime>,
                               const Ref<WeekendBonusSettingsNotificationMessageManager>&,
                               const Ref<InboxNotificationMessageManager>&, const Ref<UserNotificationMessageManager>&);

    void PrepareToProcess();  // a workflow has started
    void OnGainFocus() { pushManager->CheckForPushMessages(); }

private:
    void NativeMessageReceived(const Json&);
    void ReceivedPushNotification(const Ref<NotificationMessageModel>&);
    void TapCommand();
    void OnNotificationDone();
    void OnNotificationHandled();

    void MoveNext();
    Ref<NotificationMessageModel> TakeNext();
    void HandleNotificationMessage(const NotificationMessageModel&);
    bool IsForCurrentUser(const NotificationMessageModel&) const;
    Ref<NotificationMessageUIModel> ToastFor(const NotificationMessageModel&);
    void EndHandling();

    SmartLogger& logger = SmartLogger::GetLogger<NotificationMessageManager>();
    const Ref<Bus> bus;
    const Ref<ILoginManager> loginManager;
    const Ref<IPushNotificationManager> pushManager;
    const Ref<IModelizer> modelizer;
    const Ref<NotificationMessageUIModelSet> statusSet;
    const Ref<PlayTime> playTime;
    const std::vector<Ref<INotificationMessageManager>> messageManagers;
    Ref<Babel> babel;
    Ref<IImageSetManager> imageSet;

    std::deque<Ref<NotificationMessageModel>> notificationMessageQueue;
    Ref<INotificationMessageManager> currentMessageManager;
    bool isHandling = false;
    bool isLinkingBackToInbox = false;  // the toast stands for several messages
};

}  // namespace Kelmo
