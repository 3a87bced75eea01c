// Codes that families pass on to each other. Whoever enters one asks its child to be friends.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Json Referrals(Visit&, const std::vector<Account>& children);  // for the parents' home; null without children
std::optional<Account> ChildWithCode(Visit&, std::string_view typed);

// Event: a parent has entered the code of `inviter` for a child, who has a login.
struct CodeEntered {
    const Account &child, &inviter;
};

}  // namespace Backend
