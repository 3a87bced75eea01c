#include "account/screens/landing_login_screen.h"
#include "account/screens/neutral_age_screen.h"
#include "core/signals/login_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(LandingLoginScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(LandingLoginScreen,
    inject<&T::babel>(),
    child<&T::login>(), child<&T::guest>(),
    applies<&T::ApplyModel>())

Ref<Route> LandingLoginScreenModel::LandingLoginRouteClearStack() {
    const auto route = Make<Route>(Type);
    route->model = Make<LandingLoginScreenModel>();
    route->clear_stack = true;
    return route;
}

static void Show(TheButton& content, const Ref<ButtonModel>& button, const char* skin) {
    button->parent_skin_code = "ux_default";
    button->skin_code = skin;
    content.ApplyModel(button);
}

void LandingLoginScreen::ApplyModel(const Ref<LandingLoginScreenModel>&) {
    Show(*login, ButtonFor(babel->GetText("Login"), LoginSignals::cmd_ShowLogin), "cta_orange");
    Show(
        *guest,
        ButtonFor(babel->GetText("Login as Guest"), ScreenStackSignals::cmd_LoadScreen, NeutralAgeScreenModel::Route()),
        "ux_default_button");
}

}  // namespace Kelmo
