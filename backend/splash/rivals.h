// Whom somebody plays splash battles against: friends, robots, and within a family parent and child.
#pragma once

#include "backend/server/visit.h"

namespace Backend::Splash {

struct Rival {
    int id = 0;  // of an account or a made-up classmate; robots count down from -1
    std::string name, avatarUrl, figure;
    int level = 1;
    const Json* robot = nullptr;  // how it plays, unless it is a person
};

std::optional<Rival> FindRival(Visit&, const Account& viewer, int id);  // whether or not it may be challenged
std::vector<int> RivalsOf(Visit&, const Account&);                      // those who are offered
bool MayChallenge(Visit&, const Account&, int rival);

}  // namespace Backend::Splash
