#pragma once

#include "core/engine.h"
#include "net/request/oauth2_token.h"

#include <functional>
#include <optional>

namespace Kelmo {

// One call of the server's API. It may be sent several times: after a new login, or when the user says "Retry".
struct JsonRequest {
    // Gets the code, 0 when no answer came, and an object, be it empty. It may take the object apart. Returns
    // whether it has dealt with the answer.
    using OnComplete = std::function<bool(const Ref<JsonRequest>&, int code, Json& reply)>;

    std::string id;  // for the server to follow a call; numbered when empty
    std::string url;
    std::string authorization;
    std::string contentType;
    std::optional<std::string> formData;  // makes it a POST
    bool background = false;
    bool semiOffline = false;
    OnComplete onComplete;  // not called once the request is aborted
    std::function<void()> onAbort;  // when the user gives up waiting; gone once the answer has been dealt with
    bool IsAborted = false;

    Ref<OAuth2Token> sender;  // the login that it belongs to
    int refreshes = 0;        // of the token, in a row, because the server did not take it

    std::string_view Method() const { return formData ? "POST" : "GET"; }
    void Abort() { IsAborted = true; }
};

}  // namespace Kelmo
