#include "net/device/android_permissions_manager.h"

namespace Kelmo {

DESCRIBE(AndroidPermissionsManager, singleton(), constructor<T, Ref<Device>>())

std::string AndroidPermissionsManager::GetPermissionStr(Permission permission) {
    return std::string("android.permission.") +
           (permission == Permission::RecordAudio ? "RECORD_AUDIO" : "WRITE_EXTERNAL_STORAGE");
}

void AndroidPermissionsManager::RequestPermission(Permission permission, Answer onAllow, Answer onDeny,
                                                  Answer onDenyAndNeverAskAgain) {
    const Weak<AndroidPermissionsManager> self(*this);
    const auto receive = [=, asked = ++request](PermissionAnswer answer) {
        if (!self.Get() || self.Get()->request != asked) return;
        self.Get()->logger.Debug("{0}: {1}", GetPermissionStr(permission), answer);
        const Answer& told = answer == PermissionAnswer::Allow  ? onAllow
                             : answer == PermissionAnswer::Deny ? onDeny
                                                                : onDenyAndNeverAskAgain;
        if (told) told();
    };
    device->AskPermission(permission, receive);
}

}  // namespace Kelmo
