// The app exchanges a password, a code or an old token for the tokens that it shows with each request.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// Of the token that renews the login of a child or a guest, and of the cookie by which the login page knows a device. A
// guest has no other way back.
inline constexpr std::chrono::seconds refreshLife = std::chrono::days(3650);

Reply Token(Visit&);
Json MakeTokens(Visit&, const Account&);

Account MakeGuest(Visit&);  // in the school that was asked

}  // namespace Backend
