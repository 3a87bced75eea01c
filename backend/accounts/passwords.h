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

// For what a token alone must not do: goes on if this is the password of the visit's account.
Reply ConfirmPassword(Visit&, const std::string& password, Reply (*goOn)(Visit&), Reply (*refuse)(Visit&));

std::string AsUsername(std::string typed);  // children begin their names with a capital, or not

// A child or a parent that the content describes, whether it has its account yet or not.
struct ReadyMade {
    Account account;
    std::string password;
};
std::optional<ReadyMade> FindReadyMade(const Visit&, const std::string& username);

// Event: one of them has got its account, at its first login.
struct Enrolled {
    const Account& account;
};

}  // namespace Backend
