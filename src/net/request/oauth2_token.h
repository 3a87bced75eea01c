#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"
#include "engine/time/moment.h"

namespace Kelmo {

// What a login leaves behind. The account and the services that send its requests hold the same object, so that a
// refresh reaches them all.
class OAuth2Token : public Object {
    DESCRIBED
public:
    OAuth2Token() = default;
    OAuth2Token(std::string access_token, std::string refresh_token, Moment expires_at);
    explicit OAuth2Token(const Json& reply);  // of the token server

    bool UpdateAccessToken(const Json& reply);  // false when the reply brings none
    void Expire() { expires_at = Moment::min(); }

    std::string access_token;
    std::string refresh_token;
    std::string token_type;
    Moment expires_at;
};

using GetAccessTokenResp = std::function<void(const Ref<OAuth2Token>&)>;

}  // namespace Kelmo
