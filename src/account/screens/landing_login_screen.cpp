#include "account/screens/landing_login_screen.h"
#include "account/screens/neutral_age_screen.h"
#include "core/signals/login_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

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

static Ref<ButtonModel> MakeButton(const std::string& text, std::string_view command, const char* skin) {
    const auto button = Make<ButtonModel>();
    button->text = text;
    button->command = command;
    button->parent_skin_code = "ux_default";
    button->skin_code = skin;
    return button;
}

void LandingLoginScreen::ApplyModel(const Ref<LandingLoginScreenModel>&) {
    login->ApplyModel(MakeButton(babel->GetText("Login"), LoginSignals::cmd_ShowLogin, "cta_orange"));

    const Ref<ButtonModel> play =
        MakeButton(babel->GetText("Login as Guest"), ScreenStackSignals::cmd_LoadScreen, "ux_default_button");
    play->source = NeutralAgeScreenModel::Route();
    guest->ApplyModel(play);
}

}  // namespace Kelmo
