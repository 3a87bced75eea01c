// The version of this build, as the main edition knows it.
#pragma once

#include "core/config/kelmo_configuration.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

Ref<KelmoConfiguration> ReadConfiguration(Stage&);
std::string VersionLine(Stage&);  // "v1.2 build:34"

}  // namespace Kelmo::Junior
