#include "backend/missions/pages.h"

#include "backend/missions/tree.h"

namespace Backend {

Reply Subjects(Visit& visit) { return Give(Tree(visit).Subjects()); }
Reply FeaturedTrainers(Visit& visit) { return Give(Tree(visit).Featured()); }

static Reply NoSuchPage() { return Refuse(404, "not_found", "There is no such page."); }

Reply SubjectPage(Visit& visit) {
    const Subject* subject = visit.school->Find(visit.names[0]);
    return subject ? Give(Tree(visit).SubjectNode(*subject)) : NoSuchPage();
}

Reply CategoryPage(Visit& visit) {
    const Subject* subject = visit.school->Find(visit.names[0]);
    const std::string& segment = visit.names[1];
    const bool isKnown = segment == "all" || visit.school->texts.contains(segment);
    return subject && isKnown ? Give(Tree(visit).CategoryNode(*subject, segment)) : NoSuchPage();
}

static std::vector<MissionGroup> GroupsAtAddress(const Visit& visit) {
    const Subject* subject = visit.school->Find(visit.names[0]);
    return subject ? GroupsOf(*visit.school, *subject, visit.names[1]) : std::vector<MissionGroup>();
}

static Reply OfGroup(Visit& visit, const std::function<Json(const MissionGroup&)>& show) {
    for (const MissionGroup& group : GroupsAtAddress(visit))
        if (group.Name() == visit.Name()) return Give(show(group));
    return NoSuchPage();
}

Reply GroupsPage(Visit& visit) {
    if (GroupsAtAddress(visit).empty()) return NoSuchPage();
    return Give(Tree(visit).GroupsNode(*visit.school->Find(visit.names[0]), visit.names[1]));
}

Reply GroupPage(Visit& visit) {
    return OfGroup(visit, [&](const MissionGroup& group) { return Tree(visit).GroupNode(group); });
}

Reply GroupReward(Visit& visit) {
    return OfGroup(visit, [](const MissionGroup& group) {
        return Json{{"type", "ChestReward"}, {"coins", group.Coins()}};
    });
}

Reply MissionPage(Visit& visit) {
    const Mission* mission = visit.school->FindMission(visit.Name());
    return mission ? Give(Tree(visit).MissionNode(*mission)) : NoSuchPage();
}

Reply LevelPage(Visit& visit) {
    const LevelRef level = visit.school->FindLevel(visit.Name());
    return level ? Give(Tree(visit).LevelNode(level)) : NoSuchPage();
}

}  // namespace Backend
