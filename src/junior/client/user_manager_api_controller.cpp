#include "junior/client/user_manager_api_controller.h"
#include "account/login/unified_login_channel.h"
#include "junior/client/event_logger_controller.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/http_exchange.h"

namespace Kelmo::Junior {

void UserManagerApiController::FetchUser() {
    const URLConfigController& urls = Use<URLConfigController>();
    const TextMap form{{"client_id", urls.client_id},
                       {"client_secret", urls.client_secret},
                       {"code", UnifiedLoginChannel::Of(stage).auth_code},
                       {"grant_type", "authorization_code"}};
    Use<WebRequestController>().PostForm<OAuth2Token>(
        urls.GetTokenUrl(), form, [this](const Ref<OAuth2Token>& token) { OnLoginSuccess(token); },
        [this](const std::string& error) { OnLoginError(error); });
}

void UserManagerApiController::OnLoginSuccess(const Ref<OAuth2Token>& token) {
    if (token->access_token.empty()) return OnLoginError("the reply has no token");
    Use<UserModelController>().SetOAuthToken(token);
    Use<EventLoggerController>().LogKelmoJrOpened();
    OnUserLoaded();
}

void UserManagerApiController::OnLoginError(const std::string& error) {
    Log().Error("User login failed: {0}", error);
    OnUserFailed(error == ErrorOf({.code = 400}));
}

}  // namespace Kelmo::Junior
