#include "net/api/api_service.h"
#include "net/api/request_processor.h"

namespace Kelmo {

DESCRIBE(BasicApiService)
DESCRIBE(OAuth2ApiService)

ApiService::ApiService(Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config, ResponseCodePolicy canHandle)
    : hud(std::move(hud)), config(std::move(config)), canHandle(canHandle) {}

void ApiService::GET(const std::string& url, ApiSuccess onSuccess, ApiError onError) {
    const auto request = Make<GETRequest>(url);
    request->onSuccess = std::move(onSuccess);
    request->onError = std::move(onError);
    GET(request);
}

void ApiService::GET(const Ref<GETRequest>& request) {
    Prepare(request, RequestProcessor::PreProcess(config->URL_API(), *request));
}

void ApiService::POST(const Ref<POSTRequest>& request) {
    Prepare(request, RequestProcessor::PreProcess(config->URL_API(), request));
}

void ApiService::POST(const std::string& url, std::string data, const std::string& contentType, ApiSuccess onSuccess,
                      ApiError onError) {
    const auto request = Make<POSTRequest>(Make<ApiAction>(url));
    request->onSuccess = std::move(onSuccess);
    request->onError = std::move(onError);
    const Ref<JsonRequest> call = RequestProcessor::PreProcess(config->URL_API(), request);
    call->formData = std::move(data);
    call->contentType = contentType;
    Prepare(request, call);
}

void ApiService::Prepare(const Ref<Request>& request, const Ref<JsonRequest>& call) {
    call->onAbort = request->onAbort;
    if (call->onAbort) hud->Await(call);
    Send(request, call);
}

void ApiService::Authorize(JsonRequest& call, const std::string& credentials) const {
    call.authorization = RequestProcessor::IsOwnServer(*config, call.url) ? credentials : "";
}

// In hotels and trains a web page, or an empty one, answers in the server's place until somebody has logged in to the
// network.
bool ApiService::IsAnswer(const Request& request, int code, const Json& reply) {
    if (code != 200) return true;
    const bool isOnlyText = reply.contains("responseText");
    return !isOnlyText && (!request.accepts || request.accepts(reply));
}

void ApiService::Deliver(const Request& request, JsonRequest& call, int code, Json& reply) {
    call.onAbort = nullptr;
    if (code == 200)
        request.onSuccess(reply);
    else if (request.onError)
        request.onError(code, reply);
}

BasicApiService::BasicApiService(Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config, ResponseCodePolicy canHandle)
    : ApiService(std::move(hud), std::move(config), canHandle) {}

void BasicApiService::Send(const Ref<Request>& request, const Ref<JsonRequest>& call) {
    Authorize(*call, RequestProcessor::BasicAuthorization(*config));
    call->onComplete = [this, request](const Ref<JsonRequest>& call, int code, Json& reply) {
        if (!canHandle(code) || !IsAnswer(*request, code, reply)) return false;
        Deliver(*request, *call, code, reply);
        return true;
    };
    hud->Execute(call);
}

OAuth2ApiService::OAuth2ApiService(Ref<IAuthService> authService, Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config,
                                   ResponseCodePolicy canHandle)
    : ApiService(std::move(hud), std::move(config), canHandle), authService(std::move(authService)) {}

void OAuth2ApiService::Send(const Ref<Request>& request, const Ref<JsonRequest>& call) {
    logger.Debug("ExecuteApiCall: {0} {1}", call->Method(), call->url);
    call->sender = request->sender ? request->sender : authService->CurrentToken();
    SendWithToken(request, call);
}

void OAuth2ApiService::SendWithToken(const Ref<Request>& request, const Ref<JsonRequest>& call) {
    const auto send = [this, request, call](const Ref<OAuth2Token>& token) {
        if (call->IsAborted) return;
        Authorize(*call, "Bearer " + token->access_token);
        call->onComplete = [this, request](const Ref<JsonRequest>& call, int code, Json& reply) {
            return Complete(request, call, code, reply);
        };
        hud->Execute(call);
    };
    const auto drop = [this, request, call](int code, const Json& reply) {
        call->onAbort = nullptr;
        logger.Debug("GetAccessToken Error: {0}:{1}", code, ToText(reply));
        if (request->semiOffline) request->onError(code, reply);  // its queue has to go on
    };
    authService->GetAccessToken(call->sender, call->semiOffline, send, drop);
}

// A server that refuses every token must not keep us asking for new ones.
static constexpr int maxRefreshes = 2;

bool OAuth2ApiService::Complete(const Ref<Request>& request, const Ref<JsonRequest>& call, int code, Json& reply) {
    if (code == 401 && !call->authorization.empty() && call->refreshes++ < maxRefreshes) {
        call->sender->Expire();
        SendWithToken(request, call);
        return true;
    }
    call->refreshes = 0;
    logger.Debug("Response: {0} {1}", code, call->url);
    if (call->semiOffline) {
        Deliver(*request, *call, IsAnswer(*request, code, reply) ? code : 0, reply);
        return true;
    }
    if (call->sender != authService->CurrentToken()) {  // whoever asked has gone, and others must not see it
        call->onAbort = nullptr;
        return true;
    }
    if (!canHandle(code) || !IsAnswer(*request, code, reply) || (code != 200 && !request->onError)) return false;
    Deliver(*request, *call, code, reply);
    return true;
}

}  // namespace Kelmo
