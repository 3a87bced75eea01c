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

// For what a token alone must not do: goes on if this is the password of that account.
Reply ConfirmPassword(Visit&, const Account&, const std::string& password, Reply (*goOn)(Visit&),
                      Reply (*refuse)(Visit&));

inline constexpr std::size_t shortestPassword = 6, shortestParentPassword = 8;  // in UTF-16 units

// Without the server: for whoever has the machine in their hands. False when there is no such account, or the password
// is too short for it.
bool ReplacePassword(const Settings&, std::string_view username, const std::string& password);

// Children begin their names with a capital, or not, and keyboards add a space after a word.
std::string AsUsername(std::string_view typed);

// A child or a parent that the content describes, and that has no account yet. One that is called otherwise since does
// not begin anew under its first name.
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
