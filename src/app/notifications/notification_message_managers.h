// What a tap on a toast leads to, by the type of its message.
#pragma once

#include "app/notifications/notification_message_model.h"
#include "app/notifications/notification_message_ui_model.h"
#include "core/bus.h"
#include "engine/device/device.h"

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
