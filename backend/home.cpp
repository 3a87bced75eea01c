// The home screen and the pages below it.
#include "backend/accounts.h"
#include "backend/answers.h"
#include "backend/tree.h"

namespace Backend {

static Json Link(const std::string& href, const std::string& type) { return {{"href", href}, {"href_type", type}}; }

static Json TabsNode() {
    return {{"type", "OrvantaTabs"}, {"tabs", {"home", "library", "profile"}}};  // the tabs that the app can show
}

// Home and library show the same widgets, which is why both name the same addresses.
static Reply HomeOfType(Visit& visit, const std::string& type) {
    Tree tree(visit);
    tree.SendAhead("/v3/tabs", TabsNode());
    tree.SendAhead("/v3/player", PlayerDataOf(visit));
    tree.SendAhead("/v3/subjects", tree.Subjects());
    tree.SendAhead("/v3/featured", tree.Featured());
    return tree.Give({{"type", type},
                      {"subjects", Link("/v3/subjects", "ContentRoot")},
                      {"featured_trainers", Link("/v3/featured", "FeaturedTrainers")},
                      {"tabs", Link("/v3/tabs", "OrvantaTabs")},
                      {"learning_games", Json::array()}});
}

Reply Home(Visit& visit) { return HomeOfType(visit, "OrvantaHome"); }
Reply Library(Visit& visit) { return HomeOfType(visit, "OrvantaLibrary"); }
Reply Tabs(Visit&) { return Give(TabsNode()); }
Reply Messages(Visit&) { return Give({{"type", "Messages"}, {"messages", Json::array()}}); }

Reply Subjects(Visit& visit) {
    Tree tree(visit);
    return tree.Give(tree.Subjects());
}

Reply FeaturedTrainers(Visit& visit) {
    Tree tree(visit);
    return tree.Give(tree.Featured());
}

static Reply NoSuchPage() { return Refuse(404, "not_found", "There is no such page."); }

Reply SubjectPage(Visit& visit) {
    Tree tree(visit);
    const Subject* subject = visit.school->Find(visit.names[0]);
    return subject ? tree.Give(tree.SubjectNode(*subject)) : NoSuchPage();
}

Reply CategoryPage(Visit& visit) {
    Tree tree(visit);
    const Subject* subject = visit.school->Find(visit.names[0]);
    const std::string& segment = visit.names[1];
    const bool isKnown = segment == "all" || visit.school->texts.contains(segment);
    return subject && isKnown ? tree.Give(tree.CategoryNode(*subject, segment)) : NoSuchPage();
}

Reply MissionPage(Visit& visit) {
    Tree tree(visit);
    const Mission* mission = visit.school->FindMission(visit.Name());
    return mission ? tree.Give(tree.MissionNode(*mission)) : NoSuchPage();
}

Reply LevelPage(Visit& visit) {
    const LevelRef level = visit.school->FindLevel(visit.Name());
    return level ? Give(Tree(visit).LevelNode(level)) : NoSuchPage();
}

}  // namespace Backend
