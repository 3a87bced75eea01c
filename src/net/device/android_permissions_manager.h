// Asks the user for what the system lets an app do only with permission.
#pragma once

#include "core/smart_logger.h"
#include "engine/device/device.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class AndroidPermissionsManager : public Object {
    DESCRIBED
public:
    using Answer = std::function<void()>;

    explicit AndroidPermissionsManager(Ref<Device> device) : device(std::move(device)) {}

    bool IsPermitted(Permission permission) const { return device->HasPermission(permission); }
    static std::string GetPermissionStr(Permission);  // as the system calls it

    // One at a time: a new request takes the place of one that waits for its answer.
    void RequestPermission(Permission, Answer onAllow, Answer onDeny, Answer onDenyAndNeverAskAgain);

    bool AreNotificationsEnabled() const { return device->MayNotify(); }
    void GoToDeviceNotificationSettings() { device->OpenNotificationSettings(); }

private:
    SmartLogger& logger = SmartLogger::GetLogger<AndroidPermissionsManager>();
    const Ref<Device> device;
    int request = 0;  // the last one
};

}  // namespace Kelmo
