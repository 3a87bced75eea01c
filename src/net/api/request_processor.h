// Turns what a feature asks for into a call of the API.
#pragma once

#include "core/config/locale_configuration.h"
#include "net/request/json_request.h"
#include "net/request/requests.h"

namespace Kelmo::RequestProcessor {

std::string CreateURL(const std::string& apiBase, const std::string& href);  // a whole address stays as it is

// Whether the address may be shown credentials: a reply can name any other.
bool IsOwnServer(const ILocaleConfiguration&, const std::string& url);

std::string BasicAuthorization(const ILocaleConfiguration&);  // in the name of the app

Ref<JsonRequest> PreProcess(const std::string& apiBase, const GETRequest&);
Ref<JsonRequest> PreProcess(const std::string& apiBase, const Ref<POSTRequest>&);  // throws when it leads nowhere

}  // namespace Kelmo::RequestProcessor

namespace Kelmo::FormExtensions {

void AddFields(TextMap& form, const TextMap& fields);  // or a placeholder: the server refuses an empty form

}  // namespace Kelmo::FormExtensions
