#include "backend/missions/groups.h"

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

}  // namespace Backend
