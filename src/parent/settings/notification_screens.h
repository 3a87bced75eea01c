// A switch for each channel of messages. It shows its new position at once, and goes back if the server refuses.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/screen_interfaces.h"
#include "net/device/android_permissions_manager.h"
#include "parent/settings/notification_models.h"
#include "parent/settings/settings_widgets.h"
#include "ui/buttons/the_button.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

// What the screens of parents and children share.
class NotificationsSettingsScreen : public RouteScreen, public IScreenAppResume {
protected:
    using SwitchCommand = Command<NotificationSwitchParameter>;

    void PrepareWarning(const Command<>& deviceCommand);
    std::vector<SettingsToggleModel> TogglesOf(const ChildNotificationSettings&, const SwitchCommand& command) const;
    std::vector<Ref<ButtonModel>> AllButtonsOf(const ChildNotificationSettings&, const SwitchCommand& command) const;

    Ref<Node> warning;
    Ref<ListBuilder> groups;
    Ref<Text> warningText;
    Ref<TheButton> deviceButton;
};

class ParentNotificationsSettingsScreen : public NotificationsSettingsScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<ParentNotificationSettingsModel>&);
    void OnAppResume() override { warning->SetActive(!permissions->AreNotificationsEnabled()); }

private:
    void WhenSwitched(const NotificationSwitchParameter&);
    void OpenDeviceSettings() { permissions->GoToDeviceNotificationSettings(); }

    Ref<AndroidPermissionsManager> permissions;
    Ref<ListBuilder> children;
    std::map<std::string, Ref<SettingsGroup>> childGroups;  // by user id
};

// Locked as long as the device forbids notifications.
class StudentNotificationsSettingsScreen : public NotificationsSettingsScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentNotificationSettingsModel>&);
    void OnAppResume() override { ApplyModel(model); }

private:
    void OnResized() override { PlaceButtons(); }
    void PlaceButtons();
    void UpdateSettings(const NotificationSwitchParameter&);
    void OpenDeviceSettings() { permissions->GoToDeviceNotificationSettings(); }

    Ref<Node> beside;  // the switches, on a wide screen
    Ref<AndroidPermissionsManager> permissions;
    Ref<IDataManager> dataManager;
    Ref<ISegmentationProvider> segmentation;
    Ref<StudentNotificationSettingsModel> model;
    std::vector<ColorSegment> enabledSkins, disabledSkins;
};

}  // namespace Kelmo
