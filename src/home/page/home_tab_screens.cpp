#include "home/page/home_tab_screens.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(StudentHomeTabScreen, child<&T::widgets>(), applies<&T::ApplyModel>())
DESCRIBE(LibraryScreen, child<&T::widgets>(), applies<&T::ApplyModel>())

}  // namespace Kelmo::App::Mission
