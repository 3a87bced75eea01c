#include "parent/settings/notification_screens.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ParentNotificationsSettingsScreen,
    child<&T::warning>(), child<&T::warningText>("words"), child<&T::deviceButton>(), child<&T::groups>(),
    child<&T::children>(),
    inject<&T::permissions>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenSwitched>(SettingsSignals::cmd_Parent_Switch),
    on<&T::OpenDeviceSettings>(SettingsSignals::cmd_Parent_DeviceSettings))
DESCRIBE(StudentNotificationsSettingsScreen,
    child<&T::warning>(), child<&T::warningText>("words"), child<&T::deviceButton>(), child<&T::groups>(),
    child<&T::beside>(),
    inject<&T::permissions, &T::dataManager, &T::segmentation, &T::model>(),
    property<&T::enabledSkins, &T::disabledSkins>(),
    applies<&T::ApplyModel>(),
    on<&T::UpdateSettings>(SettingsSignals::cmd_Student_Switch),
    on<&T::OpenDeviceSettings>(SettingsSignals::cmd_Student_DeviceSettings))

static NotificationSwitchParameter Switching(int user_id, const std::string& channel, bool on) {
    return {std::to_string(user_id), channel, on ? "1" : "0"};
}

void NotificationsSettingsScreen::PrepareWarning(const Command<>& deviceCommand) {
    warningText->text = Babel::GetTextStatic(
        "Notifications are disabled on this device. Kelmo needs them to be enabled to notify you.");
    deviceButton->ApplyModel(ButtonFor(Babel::GetTextStatic("Go to Notification Settings"), deviceCommand));
}

std::vector<SettingsToggleModel> NotificationsSettingsScreen::TogglesOf(const ChildNotificationSettings& user,
                                                                        const SwitchCommand& command) const {
    std::vector<SettingsToggleModel> toggles;
    for (const Ref<NotificationSetting>& setting : user.notifications) {
        const auto publish = [bus = bus, command, id = user.user_id, channel = setting->channel](bool on, TheSwitch&) {
            bus->Publish(command, Switching(id, channel, on));
        };
        toggles.push_back({.title = setting->Name(), .initialValue = setting->allowed, .OnValueChanged = publish});
    }
    return toggles;
}

std::vector<Ref<ButtonModel>> NotificationsSettingsScreen::AllButtonsOf(const ChildNotificationSettings& user,
                                                                        const SwitchCommand& command) const {
    const std::string all = NotificationSetting::AllSettingsChannelName;
    return {ButtonFor(Babel::GetTextStatic("All on"), command, Switching(user.user_id, all, true)),
            ButtonFor(Babel::GetTextStatic("All off"), command, Switching(user.user_id, all, false))};
}

// ---- a parent's ----

void ParentNotificationsSettingsScreen::ApplyModel(const Ref<ParentNotificationSettingsModel>& model) {
    constexpr SwitchCommand command = SettingsSignals::cmd_Parent_Switch;
    PrepareWarning(SettingsSignals::cmd_Parent_DeviceSettings);
    warning->SetActive(!model->hide_warning && !permissions->AreNotificationsEnabled());
    groups->Ensure(1);
    groups->Resolve<SettingsGroup>(0)->ApplyGroupModel({model->name, TogglesOf(*model, command)});
    children->node->SetActive(!model->children.empty());
    children->Ensure(model->children.size());
    childGroups.clear();
    for (std::size_t i = 0; i < model->children.size(); ++i) {
        const ChildNotificationSettings& child = *model->children[i];
        const Ref<SettingsGroup> group = children->Resolve<SettingsGroup>(i);
        group->ApplyGroupModel({child.name, TogglesOf(child, command), AllButtonsOf(child, command)});
        childGroups[std::to_string(child.user_id)] = group;
    }
}

void ParentNotificationsSettingsScreen::WhenSwitched(const NotificationSwitchParameter& change) {
    const auto group = childGroups.find(change.UserId);
    if (change.IsForAll() && group != childGroups.end()) group->second->SetAllToggleVisualState(change.IsOn());
}

// ---- a child's ----

void StudentNotificationsSettingsScreen::ApplyModel(const Ref<StudentNotificationSettingsModel>& shown) {
    constexpr SwitchCommand command = SettingsSignals::cmd_Student_Switch;
    model = shown;
    const bool isAllowed = model->hide_warning || permissions->AreNotificationsEnabled();
    PrepareWarning(SettingsSignals::cmd_Student_DeviceSettings);
    warning->SetActive(!isAllowed);

    SettingsGroupModel group{"", TogglesOf(*model, command), AllButtonsOf(*model, command), isAllowed};
    const SegmentsEnum age = segmentation->GetCurrentSegmentation();
    for (SettingsToggleModel& toggle : group.toggleModels) {
        toggle.controlsEnabled = isAllowed;
        toggle.enabledSkin = SkinOfAge(enabledSkins, age);
        toggle.disabledSkin = SkinOfAge(disabledSkins, age);
    }
    groups->Ensure(1);
    groups->Resolve<SettingsGroup>(0)->ApplyGroupModel(group);
    PlaceButtons();
}

void StudentNotificationsSettingsScreen::PlaceButtons() {
    if (groups->Ensured == 0) return;
    const bool isWide = WideScreen::Is(*node);
    const Ref<SettingsGroup> group = groups->Resolve<SettingsGroup>(0);
    beside->SetActive(isWide);
    group->PutButtonsOn(isWide ? *beside : *group->node);
}

void StudentNotificationsSettingsScreen::UpdateSettings(const NotificationSwitchParameter& change) {
    if (change.IsForAll()) groups->Resolve<SettingsGroup>(0)->SetAllToggleVisualState(change.IsOn());
    model->Post(*dataManager, change, Guarded(*this, [this] { ApplyModel(model); }));
}

}  // namespace Kelmo
