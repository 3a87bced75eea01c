// Who asks. The accounts feature keeps them.
#pragma once

#include <string>

namespace Backend {

struct Account {
    int id = 0;                                    // 0 for a visitor who has not logged in
    std::string username, name, language, avatar;  // guests have no username
    std::string firstUsername;                     // by which school.json knows a ready-made child
    int grade = 0;
    bool isGuest = false, isParent = false;
    int coins = 0, xp = 0, gems = 0;                // only accounts/wallet.h changes these
    int gemIndex = 0, gemProgress = 0, gemDay = 0;  // see accounts/gems.h
};

}  // namespace Backend
