#include "net/api/auth_service.h"
#include "core/signals/login_signals.h"
#include "engine/http/url.h"

namespace Kelmo {

DESCRIBE(AuthService, singleton(), constructor<T, Ref<Bus>, Ref<ScreenHUD>, Ref<ILocaleConfiguration>>())

AuthService::AuthService(Ref<Bus> bus, Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config)
    : bus(std::move(bus)), hud(std::move(hud)), config(std::move(config)) {}

void AuthService::LoginWithAuthcode(const std::string& authCode, const std::string& guestToken, ApiSuccess onSuccess,
                                    ApiError onError) {
    logger.Debug("-------LoginWithAuthcode");
    TextMap grant = {{"code", authCode}, {"grant_type", "authorization_code"}};
    if (!guestToken.empty()) grant["guest_token"] = guestToken;
    Login(grant, std::move(onSuccess), std::move(onError));
}

void AuthService::LoginWithUsernameAndPassword(const std::string& username, const std::string& password,
                                               ApiSuccess onSuccess, ApiError onError) {
    logger.Debug("-------LoginWithUsernameAndPassword");
    Login({{"username", username}, {"password", password}, {"grant_type", "password"}}, std::move(onSuccess),
          std::move(onError));
}

void AuthService::LoginWithGuest(ApiSuccess onSuccess, ApiError onError) {
    logger.Debug("-------LoginWithGuest");
    Login({{"grant_type", "guest_access"}}, std::move(onSuccess), std::move(onError));
}

void AuthService::Login(const TextMap& grant, ApiSuccess onSuccess, ApiError onError) {
    hud->Execute(Call(grant, [this, onSuccess, onError](const Ref<JsonRequest>&, int code, Json& reply) {
        if (code == 400) {
            onError(code, reply);
            return true;
        }
        const auto fresh = Make<OAuth2Token>(reply);
        if (code != 200 || fresh->access_token.empty()) return false;
        token = fresh;
        onSuccess(reply);
        return true;
    }));
}

void AuthService::GetAccessToken(GetAccessTokenResp onToken, ApiError onError) {
    GetAccessToken(token, false, std::move(onToken), std::move(onError));
}

void AuthService::GetAccessToken(const Ref<OAuth2Token>& known, bool semiOffline, GetAccessTokenResp onToken,
                                 ApiError onError) {
    if (!known) {
        logger.Error("-------Access token is null!");
        onError(401, Json::object());
        return;
    }
    const bool expired = known->expires_at < Now();
    constexpr const char* format = "%Y-%m-%d %H:%M:%S";
    logger.Debug("Token: Expires at: {0}, Cur. Time: {1}, Expired: {2}", FormatLocal(known->expires_at, format),
                 FormatLocal(Now(), format), expired);
    if (expired)
        Refresh(known, semiOffline, std::move(onToken), std::move(onError));
    else
        onToken(known);
}

void AuthService::Refresh(const Ref<OAuth2Token>& old, bool semiOffline, GetAccessTokenResp onToken, ApiError onError) {
    const TextMap grant = {{"refresh_token", old->refresh_token}, {"grant_type", "refresh_token"}};
    const auto onComplete = [=, this](const Ref<JsonRequest>&, int code, Json& reply) {
        if (code == 401) {
            onError(code, reply);
            if (old == token) AskForLogin(reply);
        } else if (code == 200 && old->UpdateAccessToken(reply)) {
            onToken(old);
            bus->Publish(LoginSignals::cmd_AccessTokenRefreshed);
        } else if (semiOffline) {
            onError(0, Json::object());
        } else {
            return false;
        }
        return true;
    };
    const Ref<JsonRequest> call = Call(grant, onComplete);
    call->background = true;
    call->semiOffline = semiOffline;
    hud->Execute(call);
}

void AuthService::AskForLogin(const Json& error) {
    bus->Publish(LoginSignals::cmd_RefreshTokenExpiredStep1);
    bus->Publish(LoginSignals::cmd_RefreshTokenExpired, error);
}

void AuthService::SetAccessTokenExpired() {
    if (token) token->Expire();
}

// What is sent and what comes back is secret, so the log only hears that it happened.
Ref<JsonRequest> AuthService::Call(const TextMap& grant, JsonRequest::OnComplete onComplete) const {
    TextMap form = {{"client_id", config->CLIENT_ID()}, {"client_secret", config->CLIENT_SECRET()}};
    for (const auto& [name, value] : grant) form[name] = value;
    const auto call = Make<JsonRequest>();
    call->url = config->URL_LOGIN() + "/oauth2/token";
    call->formData = ToQuery(form);
    call->onComplete = [this, onComplete](const Ref<JsonRequest>& call, int code, Json& reply) {
        logger.Debug("{0} {1}", code, call->url);
        return onComplete(call, code, reply);
    };
    return call;
}

}  // namespace Kelmo
