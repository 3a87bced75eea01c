#include "core/config/build_settings.h"

namespace Kelmo {

DESCRIBE(BuildSettings,
    constructor<T, Ref<Resources>>(), singleton(),
    json<&T::applicationId, &T::webLoginHost, &T::backupKey, &T::developerKey>(),
    json<&T::liveClientId, &T::liveClientSecret, &T::stagingClientId, &T::stagingClientSecret>())

BuildSettings::BuildSettings(const Ref<Resources>& resources) { resources->Fill(*this, "BuildSettings"); }

}  // namespace Kelmo
