// What the main scene and the scenes of the tools set up, and take down, alike.
#pragma once

#include "core/config/kelmo_configuration.h"
#include "core/object_graph.h"
#include "core/platform/platform.h"

namespace Kelmo {

// The machine, the configuration, the modelizer and the metrics.
Ref<KelmoConfiguration> ProvideServices(ObjectGraph&, const Platform&, bool isTablet);

// What has come last goes first: screens that are open tidy up, for which they need the services.
void EmptyPlaces(Node& scene);

}  // namespace Kelmo
