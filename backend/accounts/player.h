// Who somebody is, and how far they have come.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct XpLevel {
    int number, min, max;  // begins at min, and the next one at max
};
XpLevel LevelAt(int xp);

Json MeOf(const Visit&, const Account&);
void SendPlayerData(Visit&);  // ahead of a reply
void TellOfWallet(Visit&);    // likewise, and to the account's other apps, when it has been paid or charged

Reply Me(Visit&);
Reply PlayerData(Visit&);
Reply ExtraFeatures(Visit&);

// Event: the visit's account asks who it is. Features add what they know.
struct MeAsked {
    Json& me;
};

// Event: it is being told what it has earned.
struct PlayerAsked {
    Json& player;
};

}  // namespace Backend
