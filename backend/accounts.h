// Who asks: what the login page, the home and the missions share about an account.
#pragma once

#include "backend/visit.h"

namespace Backend {

constexpr int build = 4283;  // of the app; never above its own, or it asks for an update

std::optional<Account> LogIn(Visit&, std::string username, const std::string& password);
Account MakeGuest(Visit&, const School&);

struct XpLevel {
    int number, min, max;  // begins at min, and the next one at max
};
XpLevel LevelAt(int xp);

Json MeOf(const Visit&);
Json PlayerDataOf(const Visit&);

}  // namespace Backend
