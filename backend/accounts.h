// Who asks: what the login page, the home and the missions share about an account.
#pragma once

#include "backend/visit.h"

namespace Backend {

std::optional<Account> LogIn(Visit&, const std::string& username, const std::string& password);
Account MakeGuest(Visit&, const School&);

struct XpLevel {
    int number, min, max;  // begins at min, and the next one at max
};
XpLevel LevelAt(int xp);

Json MeOf(const Visit&);

}  // namespace Backend
