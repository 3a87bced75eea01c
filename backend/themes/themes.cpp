#include "backend/themes/themes.h"
#include "backend/goals/week_goal.h"
#include "backend/home/home.h"
#include "backend/missions/tree.h"
#include "backend/server/visit.h"

namespace Backend {

static constexpr const char* themedHome = "OrvantaThemedHome";
static constexpr std::size_t missionsForGoal = 3;

static Json GoalTheme(Visit& visit, Tree& tree, const WeekGoal& goal) {
    Json missions = Json::array();
    for (const Mission* mission : tree.Ranked())
        if (missions.size() < missionsForGoal && (!goal.subject || goal.subject->name == mission->subject))
            missions.push_back(tree.SendMission(*mission));
    visit.SendAhead("/v3/week-goal", WeekGoalNode(visit));
    return {{"title", ""}, {"missions", missions}, {"week_goal", Link("/v3/week-goal", "WeekGoalWidget")}};
}

// A phone shows only two, so what is finished makes room.
static Json Theme(Visit& visit, Tree& tree, const Json& written) {
    std::multimap<bool, const Mission*> byDone;
    for (const std::string name : written.at("missions"))
        if (const Mission* mission = visit.school->FindMission(name))
            byDone.emplace(tree.IsFinished(tree.OpenLevel(*mission).Name()), mission);
    Json missions = Json::array();
    for (const auto& [isDone, mission] : byDone) missions.push_back(tree.SendMission(*mission));
    return {{"title", written.at("title")}, {"missions", missions}};
}

static Reply Themes(Visit& visit) {
    const Json& written = visit.school->home.at("themes");
    Tree tree(visit);
    Json links = Json::array();
    const auto add = [&](const std::string& name, Json theme) {
        theme["type"] = "HomeTheme";
        visit.SendAhead("/v3/themes/" + name, std::move(theme));
        links.push_back(Link("/v3/themes/" + name, "HomeTheme"));
    };
    if (const WeekGoal goal(visit); !goal.isClaimed) add("goal", GoalTheme(visit, tree, goal));
    int number = 0;
    for (const Json& theme : visit.ForAge(written)) add(std::to_string(++number), Theme(visit, tree, theme));
    return Give({{"type", "ThemesList"}, {"header", written.at("header")}, {"themes", links}});
}

static void GiveThemes(Visit& visit, const HomeKindAsked& home) {
    if (HomeGivenTo(visit) == "themed") home.type = themedHome;
}

static void AddToHome(Visit&, const HomeAsked& home) {
    if (home.page.at("type") == themedHome) home.page["themes_list"] = Link("/v3/themes", "ThemesList");
}

Feature ThemesFeature() {
    return {.name = "themes",
            .addresses = {{"GET", "/v3/themes", For::User, Themes}},
            .listeners = {GiveThemes, AddToHome}};
}

}  // namespace Backend
