// Leads from a child's profile to its settings.
#pragma once

#include "core/behaviour_v2.h"
#include "home/profile/profile_child_model.h"
#include "parent/settings/notification_models.h"

namespace Kelmo {

class StudentSettingsWorkflow : public BehaviourV2 {
    DESCRIBED
    void ShowSoundSettings();
    void ShowNotificationSettings();

    Ref<ProfileChildModel> profile;
    Ref<StudentNotificationSettingsModel> notifications;
};

}  // namespace Kelmo
