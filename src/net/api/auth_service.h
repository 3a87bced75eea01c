// Logs in at the token server and keeps the token that all other requests need.
#pragma once

#include "core/config/locale_configuration.h"
#include "net/hud/screen_hud.h"
#include "net/request/oauth2_token.h"
#include "net/request/requests.h"

namespace Kelmo {

class IAuthService {
public:
    virtual ~IAuthService() = default;

    // The token of an account that logged in earlier; null when nobody is to be logged in.
    virtual void InitializeOAuthToken(const Ref<OAuth2Token>&) = 0;
    virtual Ref<OAuth2Token> CurrentToken() const = 0;

    // With the refresh token of the guest that the device knows, if any: it comes in place of a new one.
    virtual void LoginWithAuthcode(const std::string& authCode, const std::string& guestToken, ApiSuccess,
                                   ApiError) = 0;
    virtual void LoginWithUsernameAndPassword(const std::string& username, const std::string& password, ApiSuccess,
                                              ApiError) = 0;
    virtual void LoginWithGuest(ApiSuccess, ApiError) = 0;

    // At once, or after a refresh when the token has expired. The error is 401: its user has to log in again.
    virtual void GetAccessToken(GetAccessTokenResp, ApiError) = 0;

    // For what is to be done in the name of somebody who may have gone. What is `semiOffline` shows no dialog when
    // there is no network, but hears of that, too, with code 0.
    virtual void GetAccessToken(const Ref<OAuth2Token>&, bool semiOffline, GetAccessTokenResp, ApiError) = 0;
    virtual void SetAccessTokenExpired() = 0;
};

class AuthService : public Object, public IAuthService {
    DESCRIBED
public:
    AuthService(Ref<Bus>, Ref<ScreenHUD>, Ref<ILocaleConfiguration>);

    void InitializeOAuthToken(const Ref<OAuth2Token>& known) override { token = known; }
    Ref<OAuth2Token> CurrentToken() const override { return token; }
    void LoginWithAuthcode(const std::string& authCode, const std::string& guestToken, ApiSuccess, ApiError) override;
    void LoginWithUsernameAndPassword(const std::string& username, const std::string& password, ApiSuccess,
                                      ApiError) override;
    void LoginWithGuest(ApiSuccess, ApiError) override;
    void GetAccessToken(GetAccessTokenResp, ApiError) override;
    void GetAccessToken(const Ref<OAuth2Token>&, bool semiOffline, GetAccessTokenResp, ApiError) override;
    void SetAccessTokenExpired() override;

private:
    void Login(const TextMap& grant, ApiSuccess, ApiError);
    void Refresh(const Ref<OAuth2Token>&, bool semiOffline, GetAccessTokenResp, ApiError);
    void AskForLogin(const Json& error);
    Ref<JsonRequest> Call(const TextMap& grant, JsonRequest::OnComplete) const;

    SmartLogger& logger = SmartLogger::GetLogger<AuthService>();
    const Ref<Bus> bus;
    const Ref<ScreenHUD> hud;
    const Ref<ILocaleConfiguration> config;
    Ref<OAuth2Token> token;
};

}  // namespace Kelmo
