#include "backend/missions/groups.h"

#include "backend/accounts/wallet.h"
#include "backend/inbox/inbox.h"
#include "backend/missions/tree.h"

namespace Backend {

std::string MissionGroup::Name() const {
    return subject.name + "/" + segment + "/" + written.at("id").get<std::string>();
}

// The last group takes all that no other names.
std::vector<MissionGroup> GroupsOf(const School& school, const Subject& subject, const std::string& segment) {
    std::vector<MissionGroup> groups;
    const Json& all = school.home.at("groups");
    const auto here = all.find(subject.name + "/" + segment);
    if (here == all.end()) return groups;
    for (const Json& written : *here) groups.push_back({subject, segment, written, {}});
    for (const Mission& mission : subject.missions) {
        if (mission.segment != segment) continue;
        const auto names = [&](const MissionGroup& group) {
            return std::ranges::count(group.written.value("missions", Json::array()), Json(mission.name)) > 0;
        };
        const auto named = std::ranges::find_if(groups, names);
        (named != groups.end() ? *named : groups.back()).missions.push_back(&mission);
    }
    return groups;
}

void RewardAdventure(Visit& visit, const LevelFinished& finished) {
    const Mission& played = *finished.level.mission;
    const Tree tree(visit);
    for (const MissionGroup& group : GroupsOf(*visit.school, *visit.school->Find(played.subject), played.segment)) {
        const bool isDone =
            std::ranges::count(group.missions, &played) > 0 &&
            std::ranges::all_of(group.missions, [&](const Mission* part) { return tree.IsFinished(*part); });
        const std::string reason = "adventure/" + group.Name();
        if (group.Coins() == 0 || !isDone || !Pay(visit, visit.account.id, reason, {.coins = group.Coins()})) continue;
        Send(visit, visit.account,
             {.when = "adventure finished",
              .about = group.Name(),
              .gaps = {{"adventure", group.written.at("title")}, {"coins", std::to_string(group.Coins())}}});
    }
}

}  // namespace Backend
