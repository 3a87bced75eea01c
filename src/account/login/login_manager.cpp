#include "account/login/login_manager.h"
#include "net/metrics/attribution_event.h"
#include "core/signals/locale_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/user_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(AuthCodeModel)
DESCRIBE(LoginError, json<&T::error, &T::error_description>())
DESCRIBE(LoginManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<Babel>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<IAuthService>, Ref<IUserManager>,
                Ref<KelmoURLConfiguration>>(),
    inject<&T::screenHUD, &T::localeManager>(),
    on<&T::LoginUserWithCode>(LoginSignals::cmd_AuthCode),
    on<&T::WhenUserManagerUpdated>(UserSignals::model_UserManagerUpdated),
    on<&T::WhenLocaleChanged>(LocaleSignals::cmd_LocaleChanged),
    on<&T::WhenUserLogout>(LoginSignals::cmd_Logout, LoginSignals::cmd_GoToLogin),
    on<&T::WhenUserLogoutWithUsernameFilled>(LoginSignals::cmd_LogoutWithUsername),
    on<&T::WhenAccessTokenRefreshed>(LoginSignals::cmd_AccessTokenRefreshed),
    on<&T::WhenTokenIsRefused>(LoginSignals::cmd_RefreshTokenExpiredStep1),
    on<&T::WhenRefreshTokenExpired>(LoginSignals::cmd_RefreshTokenExpired))

LoginManager::LoginManager(Ref<Bus> bus, Ref<Babel> babel, Named<Ref<IApiService>, "SafestOAuth2"> apiService,
                           Ref<IAuthService> authService, Ref<IUserManager> userManager,
                           Ref<KelmoURLConfiguration> urlConfiguration)
    : bus(std::move(bus)), babel(std::move(babel)), apiService(apiService), authService(std::move(authService)),
      userManager(std::move(userManager)), urlConfiguration(std::move(urlConfiguration)) {
    logger.Info("-------LoginManager-------");
    this->bus->Register(*this);
}

// ---- ways in ----

void LoginManager::BeginLogin(const Ref<BaseUser>& user, bool asGuest) {
    ++login;
    currentUser = user;
    is_guest_user = asGuest;
    isComing = true;
    screenHUD->OnAbort(Guarded(*this, [this, attempt = login] {
        if (isComing && login == attempt) EndLogin();
    }));
}

void LoginManager::EndLogin() {
    ++login;
    currentUser = inside;
    is_guest_user = isComing = false;
    if (!inside) return;
    SetToken(inside->token);
    userManager->SetLoginUser(*inside);
}

void LoginManager::LoginUserWithCode(const Ref<AuthCodeModel>& model) {
    localeManager->ChangeLocale(KelmoLocale::FromName(model->locale));
    BeginLogin(nullptr, model->is_guest_user);
    const Ref<BaseUser> guest = model->is_guest_user ? userManager->GetGuestByCurrentLocale() : nullptr;
    authService->LoginWithAuthcode(model->auth_code, guest ? guest->token->refresh_token : "", OnApiSuccess(),
                                   OnApiError());
    SendAttribution("login-as-paying-user");
}

void LoginManager::LoginUser(const std::string& username, const std::string& password) {
    BeginLogin(nullptr);
    authService->LoginWithUsernameAndPassword(username, password, OnApiSuccess(), OnApiError());
    SendAttribution("login-as-paying-user");
}

void LoginManager::LoginUser(const Ref<BaseUser>& user) {
    BeginLogin(user);
    LoginByToken(user->token);
    SendAttribution("login-as-paying-user");
}

void LoginManager::LoginGuestUser() {
    const Ref<BaseUser> guest = userManager->GetGuestByCurrentLocale();
    BeginLogin(guest, true);
    if (guest)
        LoginByToken(guest->token);
    else
        authService->LoginWithGuest(OnApiSuccess(), OnApiError());
    SendAttribution("login-as-guest");
}

void LoginManager::SendAttribution(const char* eventName) const {
    bus->Publish(AttributionSignals::cmd_Attribution_Send_Event, AttributionEventData{.eventName = eventName});
}

// ---- the server's answers ----

ApiSuccess LoginManager::OnApiSuccess() {
    return Guarded(*this, [this, attempt = login](Json& reply) {
        if (login != attempt) return;
        token_response = reply;
        LoginByToken(Make<OAuth2Token>(reply));
    });
}

ApiError LoginManager::OnApiError() {
    return [bus = bus, self = Weak<LoginManager>(*this), attempt = login](int, const Json& reply) {
        if (self.Get() && self.Get()->login == attempt) self.Get()->EndLogin();
        const auto error = Make<LoginError>();
        Fill(*error, reply);
        bus->Publish(LoginSignals::cmd_LoginError, error);
    };
}

void LoginManager::SetToken(const Ref<OAuth2Token>& token) { authService->InitializeOAuthToken(token); }

void LoginManager::LoginByToken(const Ref<OAuth2Token>& token) {
    SetToken(token);
    const auto success = Guarded(*this, [this, attempt = login](Json& reply) {
        if (login == attempt) TokenLoginSuccess(reply);
    });
    apiService->GET(urlConfiguration->loginMe, success, nullptr);
}

void LoginManager::TokenLoginSuccess(const Json& reply) {
    if (currentUser) {
        userManager->UpdateUser(currentUser, reply);
    } else {
        currentUser =
            userManager->CreateUser(reply, std::exchange(token_response, Json()), std::exchange(is_guest_user, false));
        if (!currentUser) return logger.Error("The server does not say who has logged in");
    }
    SetToken(currentUser->token);  // its own, so that a refreshed one is stored with the account
    logger.Info("current loggedin user id: {0}", currentUser->id);
    currentUser->http401_error_code.clear();
    currentUser->http401_error_description.clear();
    userManager->PrepareAvatar(currentUser, Guarded(*this, [this, attempt = login] {
        if (login == attempt) Announce();
    }));
}

void LoginManager::Announce() {
    inside = currentUser;
    isComing = false;
    userManager->SetLoginUser(*currentUser);
    bus->Publish(UserSignals::model_CurrentUser, currentUser);
    bus->Publish(UserSignals::model_CurrentUserChanged, currentUser);
    bus->Publish(UserSignals::model_CurrentUserDataChanged);
    UpdateReadyStatus();
}

void LoginManager::UpdateReadyStatus() {
    if (std::exchange(ready, true)) return;
    logger.Info("LoginManager is ready");
    bus->DelayedPublish(LoginSignals::model_LoginManagerUpdated, true);
}

void LoginManager::WhenUserManagerUpdated(bool) {
    userManager->PrepareAvatarSprites();
    UpdateReadyStatus();
}

// ---- tokens that grow old ----

void LoginManager::WhenAccessTokenRefreshed() {
    if (currentUser) userManager->UpdateUser(currentUser);
}

void LoginManager::WhenRefreshTokenExpired(const Json& reply) {
    LoginError error;
    Fill(error, reply);
    if (!inside && currentUser && currentUser->is_guest_account) return BeginAsNewGuest(currentUser);
    if (currentUser) {
        currentUser->http401_error_code = error.error;
        currentUser->http401_error_description = error.error_description;
    }
    const bool hasNewPassword = error.error == "access_denied";
    if (!hasNewPassword || !inside) {
        bus->Publish(UserSignals::model_TokenExpired, currentUser);
        UpdateReadyStatus();
    }
    if (inside) return AskForLogin(hasNewPassword ? babel->GetText("Your password was reset.") : "");
    EndLogin();  // the login screens ask for the password
}

// A guest has no password to type, nor a tile to be forgotten by.
void LoginManager::BeginAsNewGuest(Ref<BaseUser> old) {
    EndLogin();
    userManager->DeleteUser(old);
    bus->Publish(ScreenHUDSignals::SpinnerAbort);
    bus->DelayedPublish(LoginSignals::cmd_GuestLogin);
}

void LoginManager::AskForLogin(const std::string& header) {
    bus->Publish(ScreenHUDSignals::SpinnerAbort);
    bus->Publish(ScreenHUDSignals::CloseScreenHud);
    const auto modal = Make<GenericModalModel>();
    modal->header = header;
    modal->content = babel->GetText("Sorry for interrupting you. Please login again.");
    modal->imageEnum = ImagesEnum::CoachPointing;
    modal->enableBackButton = false;
    modal->buttons = {ButtonFor(babel->GetText("Go to login"), LoginSignals::cmd_GoToLogin)};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute(""));
}

// ---- out ----

void LoginManager::WhenLocaleChanged(bool) {
    currentUser = nullptr;
    SetToken(nullptr);
}

void LoginManager::WhenUserLogoutWithUsernameFilled(const std::string& username) {
    PrefillUsername = username;
    WhenUserLogout();
}

void LoginManager::WhenUserLogout() {
    if (currentUser)
        logger.Info("User logout: {0}", currentUser->id);
    else
        logger.Warning("User logout, user is null");
    inside = nullptr;
    EndLogin();
    SetToken(nullptr);
    userManager->RemoveLoggedinUser();
    userManager->PrepareAvatarSprites();
    bus->Publish(UserSignals::model_CurrentUser, Ref<BaseUser>());
}

}  // namespace Kelmo
