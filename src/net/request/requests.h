// What features ask of the server, and the links and actions that its replies carry.
#pragma once

#include "net/request/oauth2_token.h"

#include <functional>

namespace Kelmo {

using ApiSuccess = std::function<void(Json& reply)>;  // which it may take apart
using ApiError = std::function<void(int statusCode, const Json& reply)>;

// An action of a reply: posting its fields to its address carries it out.
class ApiAction : public Object {
    DESCRIBED
public:
    ApiAction() = default;
    explicit ApiAction(std::string href) : href(std::move(href)) {}

    std::string href;
    TextMap params;
};

// A channel of the server that a reply offers: what to say there to hear of its news, and to hear no more.
class WebSocketAction : public Object {
    DESCRIBED
public:
    std::string node_id, sub, unsub;
    std::string ToString() const { return FormatText("node_id={0}, sub={1}, unsub={2}", node_id, sub, unsub); }
};

// Where a reply names pictures and sounds that have to be there before its receiver sees it.
struct AssetInfo {
    std::string list_key;  // the list to walk; empty for the whole reply
    bool has_actions = false;
    std::vector<std::string> image_url_keys;
    std::vector<std::string> audio_url_keys;
};

class Request : public Object {
    DESCRIBED
public:
    std::string transactionID;  // of the HUD transaction that brackets the request
    std::string id;             // sent along as "X-Request-Id"; numbered when empty
    bool semiOffline = false;   // waits in a queue of its own until the server has answered, whatever the answer
    bool background = false;    // neither shows the spinner nor waits for its turn
    std::function<bool(const Json& reply)> accepts;  // what it refuses is shown as an error, with "Retry"
    ApiSuccess onSuccess;
    ApiError onError;
    std::function<void()> onAbort;  // when the user gives up waiting
    std::vector<AssetInfo> assetInfos;
    Ref<OAuth2Token> sender;  // goes out under this login; without one, under that of the moment

    void Abort() { IsAborted = true; }
    bool IsAborted = false;  // for callbacks that ignore late answers; the request itself goes on

protected:
    Request() = default;
};

class GETRequest : public Request {
    DESCRIBED
public:
    GETRequest() = default;
    explicit GETRequest(std::string href) : href(std::move(href)) {}
    Ref<GETRequest> Clone() const;  // its callbacks without its address

    std::string href;
    std::string last_accessed;  // version of the cached reply that was delivered last for this very request
    bool no_cache = false;
};

// A link that names the kind of model it leads to.
class GETTypedRequest : public GETRequest {
    DESCRIBED
public:
    std::string href_type;
};

class POSTRequest : public Request {
    DESCRIBED
public:
    POSTRequest() = default;
    explicit POSTRequest(Ref<ApiAction> action) : action(std::move(action)) {}

    Ref<ApiAction> action;
    TextMap postParameters;  // on top of the action's own
};

// What the server says when it refuses: {"error": {...}}.
class ErrorLite : public Object {
    DESCRIBED
public:
    std::string type;
    std::string message;  // to show
    std::string action;
    std::string action_cta;  // what the button for the action says
};

class ErrorResponse : public Object {
    DESCRIBED
public:
    Ref<ErrorLite> error;
};

}  // namespace Kelmo
