// Missions of one subject and age that belong together, as home.json groups them. A group that has coins is an
// adventure: they are for whoever finishes all of it.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

struct MissionGroup {
    const Subject& subject;
    const std::string segment;
    const Json& written;  // its id, title and picture, and perhaps its coins
    std::vector<const Mission*> missions;

    std::string Name() const;  // "sums/medior/tables"
    int Coins() const { return written.value("coins", 0); }
};

std::vector<MissionGroup> GroupsOf(const School&, const Subject&, const std::string& segment);  // mostly none

}  // namespace Backend
