#include "net/request/json_request_manager.h"
#include "engine/objects/parse_json.h"

namespace Kelmo {

DESCRIBE(JsonRequestManager,
    singleton(),
    constructor<T, Named<Ref<INetworkManager>, "JSON">, Ref<IMetricManager>, Ref<IConfiguration>>())

JsonRequestManager::JsonRequestManager(Ref<INetworkManager> manager, Ref<IMetricManager> metrics,
                                       Ref<IConfiguration> configuration)
    : manager(std::move(manager)), metrics("json", *metrics), configuration(std::move(configuration)) {}

void JsonRequestManager::Execute(const Ref<JsonRequest>& request) {
    metrics.Request();
    const auto sent = Make<DataRequest>();
    sent->url = request->url;
    sent->formData = request->formData;
    sent->headers = {{"X-Request-Id", request->id.empty() ? std::to_string(++requestId) : request->id},
                     {"User-Agent", configuration->UserAgent()},
                     {"X-Device-Id", configuration->DeviceId_b64()}};
    if (!request->authorization.empty()) sent->headers["Authorization"] = request->authorization;
    if (!request->contentType.empty()) sent->headers["Content-Type"] = request->contentType;
    sent->onComplete = [this, request](DataRequest&, const DataResponse& response) { Response(request, response); };
    manager->Execute(sent);
}

// What the server says about its own troubles is for nobody; what is no object is passed on as a text.
static Json ReplyOf(const DataResponse& response) {
    if (response.ResponseCode <= 0 || response.ResponseCode >= 500) return Json::object();
    Json reply = Json::value_t::discarded;
    if (response.ResponseText.starts_with('{')) reply = Engine::ParseJson(response.ResponseText);
    if (reply.is_discarded()) reply = {{"responseText", response.ResponseText}};
    return reply;
}

void JsonRequestManager::Response(const Ref<JsonRequest>& request, const DataResponse& response) {
    metrics.Response(response.ResponseCode);
    if (request->IsAborted) return;
    Json reply = ReplyOf(response);
    const auto receive = request->onComplete;  // a copy: the receiver may prepare the request to be sent again
    receive(request, response.ResponseCode, reply);
    metrics.Success();
}

}  // namespace Kelmo
