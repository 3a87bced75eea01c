/*
 * Puts together a new configuration from the platform's resources, preferences and device at each
 * call, and takes the version line from one such, so callers that need it often should keep
 * theirs.
 */
#include "junior/client/configuration.h"
#include "core/platform/platform.h"

namespace Kelmo::Junior {

Ref<KelmoConfiguration> ReadConfiguration(Stage& stage) {
    const Platform& platform = stage.Shared<Platform>();
    return Make<KelmoConfiguration>(platform.resources, platform.preferences, platform.device,
                                    Make<BuildSettings>(platform.resources));
}

std::string VersionLine(Stage& stage) {
    const Ref<KelmoConfiguration> configuration = ReadConfiguration(stage);
    return FormatText("v{0} build:{1}", configuration->Version(), configuration->BuildNumber());
}

}  // namespace Kelmo::Junior
