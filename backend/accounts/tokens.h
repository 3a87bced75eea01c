// The app exchanges a password, a code or an old token for the tokens that it shows with each request.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Token(Visit&);
Json MakeTokens(Visit&, const Account&);

Account MakeGuest(Visit&);  // in the school that was asked

}  // namespace Backend
