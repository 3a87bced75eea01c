// The one place where the app becomes logged in, and stops being so. Whoever logs in is announced by
// "model://current/user"; a refusal by "cmd://user/login-error".
#pragma once

#include "account/users/user_manager.h"
#include "core/config/url_configuration.h"
#include "core/i18n/babel.h"
#include "net/api/api_service.h"

namespace Kelmo {

// What the web login page hands over.
class AuthCodeModel : public Object {
    DESCRIBED
public:
    std::string auth_code;
    std::string locale;
    bool is_guest_user = false;
};

class LoginError : public Object {
    DESCRIBED
public:
    std::string error;
    std::string error_description;
};

class ILoginManager {
public:
    virtual ~ILoginManager() = default;
    virtual void LoginUser(const std::string& username, const std::string& password) = 0;
    virtual void LoginUser(const Ref<BaseUser>&) = 0;  // with the token that is stored
    virtual void LoginGuestUser() = 0;

    virtual bool HasLogin() const = 0;  // somebody is inside, or on the way in
    virtual Ref<BaseUser> LoggedInUser() const = 0;
    virtual std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() = 0;
    virtual std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>&) = 0;

    std::string PrefillUsername;  // for the login form, once
};

class LoginManager : public Object, public ILoginManager {
    DESCRIBED
public:
    LoginManager(Ref<Bus>, Ref<Babel>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<IAuthService>, Ref<IUserManager>,
                 Ref<KelmoURLConfiguration>);

    void LoginUser(const std::string& username, const std::string& password) override;
    void LoginUser(const Ref<BaseUser>&) override;
    void LoginGuestUser() override;
    bool HasLogin() const override { return isComing || inside; }
    Ref<BaseUser> LoggedInUser() const override { return currentUser; }
    std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() override { return userManager->GetUsersByCurrentLocale(); }
    std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>& user) override { return userManager->DeleteUser(user); }

private:
    void LoginUserWithCode(const Ref<AuthCodeModel>&);
    void WhenUserManagerUpdated(bool);
    void WhenLocaleChanged(bool);
    void WhenUserLogout();
    void WhenUserLogoutWithUsernameFilled(const std::string& username);
    void WhenAccessTokenRefreshed();
    void WhenTokenIsRefused() { ++login; }  // no answer to this login counts any more, nor does giving up on it
    void WhenRefreshTokenExpired(const Json& error);
    void BeginAsNewGuest(Ref<BaseUser> old);

    void BeginLogin(const Ref<BaseUser>&, bool asGuest = false);  // null for one that the app may not know yet
    void EndLogin();  // whoever was inside before stays
    ApiSuccess OnApiSuccess();
    ApiError OnApiError();
    void SetToken(const Ref<OAuth2Token>&);
    void LoginByToken(const Ref<OAuth2Token>&);
    void TokenLoginSuccess(const Json& reply);
    void Announce();
    void UpdateReadyStatus();
    void SendAttribution(const char* eventName) const;
    void AskForLogin(const std::string& header);

    SmartLogger& logger = SmartLogger::GetLogger<LoginManager>();
    const Ref<Bus> bus;
    const Ref<Babel> babel;
    const Ref<IApiService> apiService;
    const Ref<IAuthService> authService;
    const Ref<IUserManager> userManager;
    const Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<ScreenHUD> screenHUD;
    Ref<ILocaleManager> localeManager;

    Ref<BaseUser> currentUser;  // inside, or on the way in
    Json token_response;
    bool is_guest_user = false;
    int login = 0;  // the running one: answers to earlier ones no longer count
    bool isComing = false;  // a login has begun, and has not failed
    Ref<BaseUser> inside;   // the last one whose login has succeeded, until the logout
    bool ready = false;
};

}  // namespace Kelmo
