// The commands of the tabs at the foot of a child's screens.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class StudentTabsModel;
class TabItemModel;
}  // namespace Kelmo
namespace Kelmo::App::Mission {
class StudentHomeModelV3;
}

namespace Kelmo::NavigationTabsSignals {

inline constexpr Command<Ref<StudentTabsModel>> cmd_tabs_refresh{"cmd://navigation/tabs/refresh"};
inline constexpr Command<Ref<TabItemModel>> cmd_tab_selected{"cmd://navigation/tabs/selected"};
inline constexpr Command<std::string> cmd_tab_change_ui{"cmd://navigation/tab/change-ui"};
inline constexpr Command<std::string> cmd_tab_select_tab{"cmd://navigation/tabs/selecTab"};  // the name
inline constexpr Command<Ref<App::Mission::StudentHomeModelV3>> mdl_student_home_model{"model://student/home/model"};

}  // namespace Kelmo::NavigationTabsSignals
