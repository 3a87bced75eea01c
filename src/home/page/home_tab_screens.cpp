#include "home/page/home_tab_screens.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(StudentHomeTabScreen, child<&T::widgets>(), applies<&T::ApplyModel>())
DESCRIBE(LibraryScreen, child<&T::widgets>(), applies<&T::ApplyModel>())

void LibraryScreen::AfterAwake() {
    node->Find("search")->Get<IButton>()->onClick.Add(*this, [this] { StartSearch(); });
}

}  // namespace Kelmo::App::Mission
