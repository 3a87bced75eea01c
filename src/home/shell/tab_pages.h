// Which page lies behind which tab, the home aside.
#pragma once

#include "core/config/url_configuration.h"
#include "navigation/route.h"

namespace Kelmo {

Ref<Route> RouteOfTab(std::string_view tab, const KelmoURLConfiguration&);  // null when there is no such tab

}  // namespace Kelmo
