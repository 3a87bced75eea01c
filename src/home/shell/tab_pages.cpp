#include "home/shell/tab_pages.h"

namespace Kelmo {

struct TabPage {
    std::string_view tab, href_type;
    std::string KelmoURLConfiguration::* href;
    std::string_view route_key = {};
};

static constexpr TabPage tabPages[] = {
    {"library", "OrvantaLibrary", &KelmoURLConfiguration::library},
    {"friends", "FriendsPage", &KelmoURLConfiguration::friends},
    {"activity", "ActivityHome", &KelmoURLConfiguration::activity},
    {"shop", "Shop", &KelmoURLConfiguration::shop},
    {"profile", "StudentProfile", &KelmoURLConfiguration::profile, "profile"},
};

Ref<Route> RouteOfTab(std::string_view tab, const KelmoURLConfiguration& urls) {
    const TabPage* const page = std::ranges::find(tabPages, tab, &TabPage::tab);
    if (page == std::end(tabPages)) return nullptr;
    const auto route = Make<Route>(std::string(page->href_type), urls.*page->href, std::string(page->route_key));
    route->no_cache = true;
    return route;
}

}  // namespace Kelmo
