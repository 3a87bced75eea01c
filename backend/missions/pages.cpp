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

Reply MissionPage(Visit& visit) {
    const Mission* mission = visit.school->FindMission(visit.Name());
    return mission ? Give(Tree(visit).MissionNode(*mission)) : NoSuchPage();
}

Reply LevelPage(Visit& visit) {
    const LevelRef level = visit.school->FindLevel(visit.Name());
    return level ? Give(Tree(visit).LevelNode(level)) : NoSuchPage();
}

}  // namespace Backend
