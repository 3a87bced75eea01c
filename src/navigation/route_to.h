#pragma once

#include "navigation/route.h"

namespace Kelmo {

// To a screen whose model is at hand, so that the server is not asked.
inline Ref<Route> RouteTo(std::string_view href_type, const Ref<Object>& model) {
    const auto route = Make<Route>(std::string(href_type));
    route->model = model;
    return route;
}

}  // namespace Kelmo
