#include "home/content/theme_models.h"

namespace Kelmo::App::Mission {

DESCRIBE(ThemesListModel, json<&T::header, &T::themes>(), tells<&T::ProvideSpec>())
DESCRIBE(HomeThemeModel, json<&T::title, &T::missions, &T::week_goal>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo::App::Mission
