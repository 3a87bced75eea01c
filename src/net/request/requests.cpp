#include "net/request/requests.h"

namespace Kelmo {

DESCRIBE(ApiAction, json<&T::href, &T::params>())
DESCRIBE(WebSocketAction, json<&T::node_id, &T::sub, &T::unsub>())
DESCRIBE(Request, json<&T::transactionID, &T::id, &T::semiOffline, &T::background>())
DESCRIBE(GETRequest, extends<Request>(), json<&T::href, &T::last_accessed, &T::no_cache>())
DESCRIBE(GETTypedRequest, extends<GETRequest>(), json<&T::href_type>())
DESCRIBE(POSTRequest, extends<Request>(), json<&T::action, &T::postParameters>())
DESCRIBE(ErrorLite, json<&T::type, &T::message, &T::action, &T::action_cta>())
DESCRIBE(ErrorResponse, json<&T::error>())

Ref<GETRequest> GETRequest::Clone() const {
    const Ref<GETRequest> clone = Make<GETRequest>();
    clone->transactionID = transactionID;
    clone->background = background;
    clone->onSuccess = onSuccess;
    clone->onError = onError;
    clone->onAbort = onAbort;
    return clone;
}

}  // namespace Kelmo
