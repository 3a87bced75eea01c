#include "junior/client/web_request_controller.h"
#include "account/login/unified_login_channel.h"
#include "engine/http/url.h"
#include "engine/objects/parse_json.h"
#include "junior/client/user_model_controller.h"
#include "junior/common/http_exchange.h"
#include "net/metrics/debug_information.h"

namespace Kelmo::Junior {

static constexpr int mostRetries = 3;

static bool IsRetryable(const HttpReply& reply) {
    return !reply.error.empty() || reply.code == 429 || (reply.code >= 502 && reply.code <= 504);
}

static void LogNetworkResponse(const std::string& url, const std::string& json) {
    NetworkHistoryToolLogger::LogJson(url, json);
}

static void Finish(const HttpReply& reply, const WebRequestController::OnJson& onSuccess,
                   const WebRequestController::OnError& onError) {
    const Json json = reply.body.empty() ? Json::object() : ParseJson(reply.body);
    if (IsSuccess(reply) && !json.is_discarded()) {
        if (onSuccess) onSuccess(json);
    } else if (onError) {
        onError(IsSuccess(reply) ? "the reply is no JSON" : ErrorOf(reply));
    }
}

static auto ThenCall(WebRequestController::OnJson onSuccess, WebRequestController::OnError onError) {
    return [onSuccess = std::move(onSuccess), onError = std::move(onError)](const HttpReply& reply) {
        Finish(reply, onSuccess, onError);
    };
}

void IWebRequestController::FillAndReport(Object& model, const Json& json) {
    for (const std::string& fault : Fill(model, json)) Log().Error("{0}", fault);
}

void WebRequestController::GetJson(const std::string& url, OnJson onSuccess, OnError onError) {
    Start(GetWithRetries(Request("GET", url), std::move(onSuccess), std::move(onError)));
}

// The reply to a form holds the child's token, so the network history does not get it.
void WebRequestController::PostFormForJson(const std::string& url, const TextMap& form, OnJson onSuccess,
                                           OnError onError) {
    HttpRequest request = Request("POST", url);
    request.headers["Content-Type"] = "application/x-www-form-urlencoded";
    const std::string& deviceId = UnifiedLoginChannel::Of(stage).device_id;
    if (!deviceId.empty()) request.headers["X-Device-Id"] = deviceId;
    request.body = ToQuery(form);
    Start(SendOnce(std::move(request), History::NotTold, ThenCall(std::move(onSuccess), std::move(onError))));
}

void WebRequestController::PostJson(const std::string& url, const Json& payload, OnJson onSuccess, OnError onError) {
    PostOnce(url, payload, ThenCall(std::move(onSuccess), std::move(onError)));
}

void WebRequestController::Post(const std::string& url) {
    PostOnce(url, nullptr, ThenCall(nullptr, [](const std::string& error) { Log().Error("{0}", error); }));
}

void WebRequestController::PostOnce(const std::string& url, const Json& payload,
                                    std::function<void(const HttpReply&)> done) {
    HttpRequest request = Request("POST", url);
    if (!payload.is_null()) {
        request.headers["Content-Type"] = "application/json";
        request.body = ToText(payload);
    }
    Start(SendOnce(std::move(request), History::Told, std::move(done)));
}

HttpRequest WebRequestController::Request(std::string method, std::string url) const {
    constexpr float patience = 20;  // seconds; a child must not wait for ever on a line that has gone silent
    HttpRequest request{.method = std::move(method), .url = std::move(url), .timeout = patience};
    const Ref<OAuth2Token>& token = Use<UserModelController>().userModel.token;
    if (token && !token->access_token.empty()) request.headers["Authorization"] = "Bearer " + token->access_token;
    request.headers["User-Agent"] = UnifiedLoginChannel::Of(stage).user_agent;
    return request;
}

Routine WebRequestController::SendOnce(HttpRequest request, History history,
                                       std::function<void(const HttpReply&)> done) {
    HttpReply reply;
    co_await Exchange(stage, request, reply);
    if (history == History::Told && IsSuccess(reply)) LogNetworkResponse(request.url, reply.body);
    done(reply);
}

Routine WebRequestController::GetWithRetries(HttpRequest request, OnJson onSuccess, OnError onError) {
    HttpReply reply;
    for (int attempt = 1;; ++attempt) {
        co_await Exchange(stage, request, reply);
        if (!IsRetryable(reply) || attempt > mostRetries) break;
        const int delay = 1 << (attempt - 1);
        co_await Seconds(static_cast<float>(delay));
        Log().Error("[WebRequestController] Retry {0}/{1} for {2} after {3}.0s (code: {4}, error: {5})", attempt,
                    mostRetries, request.url, delay, reply.code, ErrorOf(reply));
    }
    LogNetworkResponse(request.url, IsSuccess(reply) ? reply.body : ToText(Json(ErrorOf(reply))));
    Finish(reply, onSuccess, onError);
}

}  // namespace Kelmo::Junior
