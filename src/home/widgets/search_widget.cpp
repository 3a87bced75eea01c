#include "home/widgets/search_widget.h"
#include "core/signals/home_signals.h"
#include "core/signals/navigation_tabs_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SearchWidget,
    child<&T::searchIcon>("search"),
    on<&T::ReceiveHome>(NavigationTabsSignals::mdl_student_home_model),
    on<&T::EnableSearchBar>(HomeSignals::cmd_search_display_searchbar))

}  // namespace Kelmo
