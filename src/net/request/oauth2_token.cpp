#include "net/request/oauth2_token.h"

namespace Kelmo {

DESCRIBE(OAuth2Token, json<&T::access_token, &T::refresh_token, &T::token_type>())

OAuth2Token::OAuth2Token(std::string access_token, std::string refresh_token, Moment expires_at)
    : access_token(std::move(access_token)), refresh_token(std::move(refresh_token)), token_type("Bearer"),
      expires_at(expires_at) {}

OAuth2Token::OAuth2Token(const Json& reply)
    : refresh_token(ValueAt<std::string>(reply, "refresh_token")), token_type("Bearer") {
    UpdateAccessToken(reply);
}

bool OAuth2Token::UpdateAccessToken(const Json& reply) {
    const std::string fresh = ValueAt<std::string>(reply, "access_token");
    if (fresh.empty()) return false;
    access_token = fresh;
    expires_at = Now() + std::chrono::seconds(ValueAt(reply, "expires_in", 0));
    return true;
}

}  // namespace Kelmo
