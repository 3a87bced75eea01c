#include "net/api/request_processor.h"
#include "engine/crypto/crypto.h"
#include "engine/http/url.h"
#include "engine/objects/format.h"

namespace Kelmo {

std::string RequestProcessor::CreateURL(const std::string& apiBase, const std::string& href) {
    const bool isWhole = href.starts_with("http://") || href.starts_with("https://");
    return isWhole ? href : apiBase + href;
}

bool RequestProcessor::IsOwnServer(const ILocaleConfiguration& config, const std::string& url) {
    const auto asked = Engine::ParseUrl(url);
    const auto isAsked = [&](const std::string& address) {
        const auto server = Engine::ParseUrl(address);
        return server && server->Origin() == asked->Origin();
    };
    return asked && (isAsked(config.URL_API()) || isAsked(config.URL_LOGIN()) || isAsked(config.URL_EXCEPTION()));
}

std::string RequestProcessor::BasicAuthorization(const ILocaleConfiguration& config) {
    return "Basic " + ToBase64(config.CLIENT_ID() + ":" + config.CLIENT_SECRET());
}

Ref<JsonRequest> RequestProcessor::PreProcess(const std::string& apiBase, const GETRequest& request) {
    const auto call = Make<JsonRequest>();
    call->url = CreateURL(apiBase, request.href);
    call->background = request.background;
    return call;
}

void FormExtensions::AddFields(TextMap& form, const TextMap& fields) {
    for (const auto& [name, value] : fields.IsEmpty() ? TextMap{{"Empty", "data"}} : fields) form[name] = value;
}

static std::string PrepareFormData(const POSTRequest& request) {
    TextMap fields = request.action->params, form;
    for (const auto& [name, value] : request.postParameters) fields[name] = value;
    FormExtensions::AddFields(form, fields);
    return ToQuery(form);
}

static std::string WhatIsMissing(const Ref<POSTRequest>& request) {
    if (!request) return "POSTRequest is null";
    if (!request->action) return "request.action is null";
    return request->action->href.empty() ? "request.action.href is null" : "";
}

Ref<JsonRequest> RequestProcessor::PreProcess(const std::string& apiBase, const Ref<POSTRequest>& request) {
    if (const std::string missing = WhatIsMissing(request); !missing.empty())
        throw std::invalid_argument(FormatText("NullReferenceException POSTRequest apiBase \"{0}\" request \"{1}\"",
                                               apiBase, missing));
    const auto call = Make<JsonRequest>();
    call->id = request->id;
    call->url = CreateURL(apiBase, request->action->href);
    call->formData = PrepareFormData(*request);
    call->background = request->background;
    call->semiOffline = request->semiOffline;
    return call;
}

}  // namespace Kelmo
