// About what the server may send messages to a parent or a child.
#pragma once

#include "net/data/data_manager.h"
#include "net/data/data_spec.h"

namespace Kelmo {

struct NotificationSwitchParameter;

namespace SettingsSignals {
inline constexpr Command<> cmd_Sound{"cmd://user/settings/sound"};
inline constexpr Command<> cmd_Parent_Notifications{"cmd://user/parent/settings/notifications"};
inline constexpr Command<NotificationSwitchParameter> cmd_Parent_Switch{
    "cmd://user/parent/settings/notifications/switch"};
inline constexpr Command<> cmd_Parent_DeviceSettings{"cmd://user/parent/device-settings"};
inline constexpr Command<> cmd_Student_Notifications{"cmd://user/student/settings/notifications"};
inline constexpr Command<NotificationSwitchParameter> cmd_Student_Switch{
    "cmd://user/student/settings/notifications/switch"};
inline constexpr Command<> cmd_Student_DeviceSettings{"cmd://user/student/device-settings"};
}  // namespace SettingsSignals

class NotificationSetting : public Object {
    DESCRIBED
public:
    static constexpr const char* AllSettingsChannelName = "all";
    const std::string& Name() const { return name.empty() ? channel : name; }

    std::string channel, name;
    bool allowed = false;
};

// The channels of one user.
class ChildNotificationSettings : public Object {
    DESCRIBED
public:
    std::string name;
    int user_id = 0;
    std::vector<Ref<NotificationSetting>> notifications;
};

// What goes with the commands that switch.
struct NotificationSwitchParameter {
    std::string UserId, ChannelName;
    std::string ToggleState;  // "1" or "0"

    bool IsForAll() const { return ChannelName == NotificationSetting::AllSettingsChannelName; }
    bool IsOn() const { return ToggleState == "1"; }
};

// Those of whoever is logged in, who may change them.
class OwnNotificationSettings : public ChildNotificationSettings {
    DESCRIBED
public:
    // The reply fills this model. `takeBack` is called when the server refuses, or the user gives up.
    void Post(IDataManager&, const NotificationSwitchParameter&, const std::function<void()>& takeBack);

    bool hide_warning = false;  // that the device forbids them
    Ref<ApiAction> self;
};

class ParentNotificationSettingsModel : public OwnNotificationSettings {
    DESCRIBED
public:
    static constexpr const char* Type = "ParentProfileNotifications";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    std::vector<Ref<ChildNotificationSettings>> children;
};

// Comes along with the child's profile.
class StudentNotificationSettingsModel : public OwnNotificationSettings {
    DESCRIBED
public:
    static constexpr const char* Type = "StudentProfileNotifications";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
};

}  // namespace Kelmo
