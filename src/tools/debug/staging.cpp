#include "tools/debug/staging.h"

#include "tools/development/stored_data.h"

namespace Kelmo::Debug {

bool IsDebugStaging(const Preferences& preferences) { return preferences.Int(kIsDebugStagingKey) == 1; }

void WipeAndSetStaging(const Platform& platform, bool isStaging) {
    DeletePreferences(platform);
    platform.preferences->Set(kIsDebugStagingKey, isStaging ? 1 : 0);
    DeleteUserDatabases(*platform.device);
}

}  // namespace Kelmo::Debug
