#include "account/login/login_manager.h"
#include "core/signals/attribution_event.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(AuthCodeModel)
DESCRIBE(LoginError, json<&T::error, &T::error_description>())
DESCRIBE(LoginManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<Babel>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<IAuthService>, Ref<IUserManager>,
                Ref<KelmoURLConfiguration>>(),
    inject<&T::screenHUD, &T::localeManager>(),
    on<&T::LoginUserWithCode>("cmd://oauth2/login/auth-code"),
    on<&T::WhenUserManagerUpdated>("model://user-manager/updated"),
    on<&T::WhenLocaleChanged>("cmd://login/locale/changed"),
    on<&T::WhenUserLogout>("cmd://user/logout", "cmd://user/go/to/loginScreen"),
    on<&T::WhenUserLogoutWithUsernameFilled>("cmd://user/logout/with/username"),
    on<&T::WhenAccessTokenRefreshed>("cmd://oauth2/access-token/refreshed"),
    on<&T::WhenRefreshTokenExpired>("cmd://oauth2/refresh-token/expired"))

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
}

void LoginManager::EndLogin() {
    ++login;
    currentUser = nullptr;
    is_guest_user = isComing = false;
}

void LoginManager::LoginUserWithCode(const Ref<AuthCodeModel>& model) {
    localeManager->ChangeLocale(KelmoLocale::FromName(model->locale));
    BeginLogin(nullptr, model->is_guest_user);
    authService->LoginWithAuthcode(model->auth_code, OnApiSuccess(), OnApiError());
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
    return [self = Weak<LoginManager>(*this), attempt = login](Json& reply) {
        if (!self.Get() || self.Get()->login != attempt) return;
        self.Get()->token_response = reply;
        self.Get()->LoginByToken(Make<OAuth2Token>(reply));
    };
}

ApiError LoginManager::OnApiError() {
    return [bus = bus, self = Weak<LoginManager>(*this), attempt = login](int, const Json& reply) {
        if (self.Get() && self.Get()->login == attempt) self.Get()->EndLogin();
        const auto error = Make<LoginError>();
        Fill(*error, reply);
        bus->Publish("cmd://user/login-error", error);
    };
}

void LoginManager::SetToken(const Ref<OAuth2Token>& token) { authService->InitializeOAuthToken(token); }

void LoginManager::LoginByToken(const Ref<OAuth2Token>& token) {
    SetToken(token);
    const auto success = [self = Weak<LoginManager>(*this), attempt = login](Json& reply) {
        if (self.Get() && self.Get()->login == attempt) self.Get()->TokenLoginSuccess(reply);
    };
    apiService->GET(urlConfiguration->loginMe, success, nullptr);
}

void LoginManager::TokenLoginSuccess(const Json& reply) {
    if (currentUser) {
        userManager->UpdateUser(currentUser, reply);
    } else {
        currentUser = userManager->CreateUser(reply, std::exchange(token_response, Json()), std::exchange(is_guest_user, false));
        if (!currentUser) return logger.Error("The server does not say who has logged in");
    }
    SetToken(currentUser->token);  // its own, so that a refreshed one is stored with the account
    logger.Info("current loggedin user id: {0}", currentUser->id);
    currentUser->http401_error_code.clear();
    currentUser->http401_error_description.clear();
    userManager->PrepareAvatar(currentUser, [self = Weak<LoginManager>(*this), attempt = login] {
        if (self.Get() && self.Get()->login == attempt) self.Get()->Announce();
    });
}

void LoginManager::Announce() {
    isInside = true;
    userManager->SetLoginUser(*currentUser);
    bus->Publish("model://current/user", currentUser);
    bus->Publish("model://current/user/changed", currentUser);
    bus->Publish("model://current/user/data/changed");
    UpdateReadyStatus();
}

void LoginManager::UpdateReadyStatus() {
    if (std::exchange(ready, true)) return;
    logger.Info("LoginManager is ready");
    bus->DelayedPublish("model://login-manager/updated", true);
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
    if (currentUser) {
        currentUser->http401_error_code = error.error;
        currentUser->http401_error_description = error.error_description;
    }
    const bool hasNewPassword = error.error == "access_denied";
    if (!hasNewPassword || !isInside) {
        bus->Publish("model://current/user/token/expired", currentUser);
        UpdateReadyStatus();
    }
    if (isInside) return AskForLogin(hasNewPassword ? babel->GetText("Your password was reset.") : "");
    EndLogin();  // the login screens ask for the password
}

void LoginManager::AskForLogin(const std::string& header) {
    bus->Publish("cmd://screen-hud/abort");
    bus->Publish("model://screen-hud/close/screenHud");
    const auto button = Make<ButtonModel>();
    button->text = babel->GetText("Go to login");
    button->command = "cmd://user/go/to/loginScreen";
    const auto modal = Make<GenericModalModel>();
    modal->header = header;
    modal->content = babel->GetText("Sorry for interrupting you. Please login again.");
    modal->imageEnum = ImagesEnum::CoachPointing;
    modal->enableBackButton = false;
    modal->buttons = {button};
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
    EndLogin();
    isInside = false;
    SetToken(nullptr);
    userManager->RemoveLoggedinUser();
    userManager->PrepareAvatarSprites();
    bus->Publish("model://current/user", Ref<BaseUser>());
}

}  // namespace Kelmo
