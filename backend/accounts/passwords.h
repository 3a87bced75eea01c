// Logging in by name. Hashing takes long, so others are served meanwhile.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct LoginReplies {
    Reply (*welcome)(Visit&, const Account&);
    Reply (*refuse)(Visit&, const std::string& why);  // in words for the child
};

// Reads "username" and "password" of the form. After a few wrong guesses, a name has to wait ever longer.
Reply LogInByName(Visit&, LoginReplies);

}  // namespace Backend
