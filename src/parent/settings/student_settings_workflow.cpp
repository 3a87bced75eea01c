#include "parent/settings/student_settings_workflow.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(StudentSettingsWorkflow,
    inject<&T::profile, &T::notifications>(),
    on<&T::ShowSoundSettings>(SettingsSignals::cmd_Sound),
    on<&T::ShowNotificationSettings>(SettingsSignals::cmd_Student_Notifications))

void StudentSettingsWorkflow::ShowSoundSettings() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(ProfileChildModel::Type, profile));
}

void StudentSettingsWorkflow::ShowNotificationSettings() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(StudentNotificationSettingsModel::Type, notifications));
}

}  // namespace Kelmo
