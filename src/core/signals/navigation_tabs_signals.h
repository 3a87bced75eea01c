// The commands of the tabs at the foot of a child's screens.
#pragma once

#include <string_view>

namespace Kelmo::NavigationTabsSignals {

inline constexpr std::string_view cmd_tabs_refresh = "cmd://navigation/tabs/refresh";     // with a StudentTabsModel
inline constexpr std::string_view cmd_tab_selected = "cmd://navigation/tabs/selected";    // with a TabItemModel
inline constexpr std::string_view cmd_tab_select_tab = "cmd://navigation/tabs/selecTab";  // with a name
inline constexpr std::string_view mdl_student_home_model = "model://student/home/model";

}  // namespace Kelmo::NavigationTabsSignals
