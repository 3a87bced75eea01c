#include "navigation/route.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(RouteModel, json<&T::href, &T::href_type>())
DESCRIBE(Route, json<&T::route, &T::route_key>())
DESCRIBE(Routes)

Route::Route(std::string href_type, std::string href, std::string route_key)
    : route(Make<RouteModel>()), route_key(std::move(route_key)) {
    route->href = std::move(href);
    route->href_type = std::move(href_type);
}

std::string Route::RouteHash() const {
    return RouteTemplateAddress() + variationKey + (route ? route->href : "");
}

std::string Route::RouteTemplateAddress() const { return (route ? route->href_type : "") + route_key; }

std::string Route::ToString() const {
    return FormatText("{0}:{1} (no_cache:{2}, lazy_load:{3}, clear_stack:{4}, local_model:{5}",
                      route ? route->href_type : "", route ? route->href : "", no_cache, lazy_load, clear_stack,
                      model != nullptr);
}

void Route::AlsoWhenInstantiated(std::function<void()> call) {
    if (!onComponentInstantiated) {
        onComponentInstantiated = std::move(call);
        return;
    }
    onComponentInstantiated = [first = std::move(onComponentInstantiated), call = std::move(call)] {
        first();
        call();
    };
}

}  // namespace Kelmo
