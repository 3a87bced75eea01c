#include "account/screens/choose_user_screen.h"
#include "account/screens/login_form_screen.h"
#include "account/screens/neutral_age_screen.h"
#include "core/signals/login_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ChooseUserScreenModel, tells<&T::ProvideSpec>(), json<&T::headerText, &T::addAccountText>())
DESCRIBE(ChooseUserScreen,
    inject<&T::loginManager, &T::screenHUD>(),
    child<&T::headerText>(), child<&T::guest>(), child<&T::addAccount>(), child<&T::trash>(), child<&T::tiles>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenUserDeleted>(LoginSignals::cmd_UserDeleted),
    on<&T::WhenUserLogin>(LoginSignals::cmd_TileLogin, UserSignals::model_TokenExpired))

Ref<Route> ChooseUserScreenModel::Route() {
    const auto model = Make<ChooseUserScreenModel>();
    model->headerText = Babel::GetTextStatic("Welcome Back!");
    model->addAccountText = Babel::GetTextStatic("+ Add account");
    const auto route = Make<Kelmo::Route>(Type);
    route->model = model;
    route->clear_stack = true;
    return route;
}

void ChooseUserScreen::AfterAwake() {
    trash->Get<IButton>()->onClick.Add(*this, [this] {
        for (std::size_t i = 0; i < userCount; ++i) tiles->Resolve<AccountTile>(i)->SetDeleteMode();
    });
}

void ChooseUserScreen::ApplyModel(const Ref<ChooseUserScreenModel>& model) {
    headerText->text = model->headerText;
    const auto show = [](TheButton& content, const Ref<ButtonModel>& button) {
        button->skin_code = "white";
        content.ApplyModel(button);
    };
    show(*guest, ButtonFor(Babel::GetTextStatic("Login as Guest"), ScreenStackSignals::cmd_LoadScreen,
                           NeutralAgeScreenModel::Route()));  // who has no tile, but may have played here
    show(*addAccount, ButtonFor(model->addAccountText, LoginSignals::cmd_ShowLogin));
    UpdateUserData();
}

void ChooseUserScreen::ApplyUserData(const std::vector<Ref<BaseUser>>& users) {
    static constexpr const char* skins[] = {"earth", "clock", "shapes", "money"};
    userCount = users.size();
    tiles->Ensure(userCount);
    for (std::size_t i = 0; i < userCount; ++i) {
        const Ref<AccountTile> tile = tiles->Resolve<AccountTile>(i);
        tile->ApplySkin(skins[i % std::size(skins)]);
        tile->ApplyModel(users[i]);
    }
}

void ChooseUserScreen::WhenUserDeleted(const Ref<AccountTile>& tile) {
    const std::vector<Ref<BaseUser>> others = loginManager->DeleteUser(tile->Model());
    if (others.empty()) return bus->Publish(LoginSignals::cmd_AllUsersDeleted);
    ApplyUserData(others);
}

// Somebody has tapped the own tile, or the server no longer takes the account's token.
void ChooseUserScreen::WhenUserLogin(const Ref<BaseUser>& user) {
    if (!user) return;
    UpdateUserData();
    bus->Publish(UserSignals::model_TokenExpired, Ref<BaseUser>());  // no later screen is to hear of it again
    if (!user->http401_error_code.empty()) AskForPassword(*user);
}

// From the form for a new password there is no way back; from the one for an old login there is, to the other tiles.
void ChooseUserScreen::AskForPassword(const BaseUser& user) {
    if (screenHUD->IsInTransaction()) screenHUD->TerminateAll();
    bus->Publish(ScreenHUDSignals::SpinnerAbort);
    const auto form = Make<LoginFormScreenModel>();
    form->passwordChanged = user.http401_error_code == "access_denied";
    form->credentialsError = !form->passwordChanged;
    form->showBackButton = !form->passwordChanged;
    form->username = loginManager->PrefillUsername = user.username;
    const Ref<Route> route = LoginFormScreenModel::Route();
    route->model = form;
    route->clear_stack = form->passwordChanged;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
