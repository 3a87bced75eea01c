// What a tap on a toast leads to, by the type of its message.
#pragma once

#include "core/bus.h"
#include "core/laizy.h"
#include "core/signals/notification_message_model.h"
#include "engine/device/device.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/message_asset_set.h"
#include "home/notifications/notification_message_ui_model.h"

namespace Kelmo {

class INotificationMessageManager : public Object {
public:
    virtual void TapCommand() = 0;
    virtual bool CanHandleNotificationType(std::string_view type) const = 0;

    // Null for messages that need no toast, since the user has tapped them outside the app already.
    virtual Ref<NotificationMessageUIModel> ProcessModel(const NotificationMessageModel&,
                                                         const Ref<NotificationMessageUIModel>& toast) { return toast; }
};

// The reward for a weekend with enough missions.
class WeekendBonusSettingsNotificationMessageManager : public INotificationMessageManager {
    DESCRIBED
public:
    explicit WeekendBonusSettingsNotificationMessageManager(Ref<Bus> bus) : bus(std::move(bus)) {}

    void TapCommand() override;
    bool CanHandleNotificationType(std::string_view type) const override { return type == "WeekendStreak_Achieved"; }

private:
    const Ref<Bus> bus;
};

// Messages that can be read again in the inbox. A toast tells of each of them once.
class InboxNotificationMessageManager : public INotificationMessageManager {
    DESCRIBED
public:
    InboxNotificationMessageManager(Ref<Bus>, Ref<App::Inbox::MessageAssetSet>);

    void TapCommand() override;
    bool CanHandleNotificationType(std::string_view type) const override { return type.starts_with("Message_"); }
    Ref<NotificationMessageUIModel> ProcessModel(const NotificationMessageModel&,
                                                 const Ref<NotificationMessageUIModel>&) override;

private:
    void NativeTap();
    void WhenMessagesReady();
    Ref<Sprite> IconOf(std::string_view type) const;

    SmartLogger& logger = SmartLogger::GetLogger<InboxNotificationMessageManager>();
    const Ref<Bus> bus;
    const Ref<App::Inbox::MessageAssetSet> msgSet;
    Ref<IImageSetManager> imageSet;
    Laizy<App::Inbox::InboxManager> inboxManager;
    std::string messageId;
    bool wasTapped = false;  // outside the app, before the inbox was there
};

// What people write to users, with a link or without.
class UserNotificationMessageManager : public INotificationMessageManager {
    DESCRIBED
public:
    UserNotificationMessageManager(Ref<Bus> bus, Ref<Device> device) : bus(std::move(bus)), device(std::move(device)) {}

    void TapCommand() override;
    bool CanHandleNotificationType(std::string_view type) const override { return type == "UserNotification"; }
    Ref<NotificationMessageUIModel> ProcessModel(const NotificationMessageModel&,
                                                 const Ref<NotificationMessageUIModel>&) override;

private:
    void OpenURL();

    const Ref<Bus> bus;
    const Ref<Device> device;
    std::string webURL;
};

}  // namespace Kelmo
