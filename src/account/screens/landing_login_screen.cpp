#include "account/screens/landing_login_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LandingLoginScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(LandingLoginScreen, inject<&T::babel>(), child<&T::login>(), applies<&T::ApplyModel>())

Ref<Route> LandingLoginScreenModel::LandingLoginRouteClearStack() {
    const auto route = Make<Route>(Type);
    route->model = Make<LandingLoginScreenModel>();
    route->clear_stack = true;
    return route;
}

void LandingLoginScreen::ApplyModel(const Ref<LandingLoginScreenModel>&) {
    const auto button = Make<ButtonModel>();
    button->text = babel->GetText("Login");
    button->command = "cmd://login/login/show";
    button->parent_skin_code = "ux_default";
    button->skin_code = "cta_orange";
    login->ApplyModel(button);
}

}  // namespace Kelmo
