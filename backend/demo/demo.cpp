#include "backend/demo/demo.h"
#include "backend/accounts/player.h"
#include "backend/home/home.h"
#include "backend/missions/missions.h"
#include "backend/missions/tree.h"
#include "backend/server/visit.h"

namespace Backend {

static const std::string steps = "/v3/demo/steps/";

static Json LinkToStep(const Visit& visit, const std::string& name) {
    return Link(steps + name, visit.school->demo.at("steps").at(name).at("type"));
}

static void ResolvePictures(const Visit& visit, Json& node) {
    for (const char* key : {"image_url", "image_url_mobile"})
        if (node.contains(key)) node[key] = visit.Picture(node.at(key));
}

static Json StepNode(const Visit& visit, const std::string& name) {
    Json step = visit.school->demo.at("steps").at(name);
    ResolvePictures(visit, step);
    if (!step.contains("routes")) return step;
    for (Json& route : step["routes"]) {
        ResolvePictures(visit, route);
        const std::string target = visit.ForAge(route.at("href"));
        const bool isQuiz = route.at("href_type") == "MissionWorkflow";
        if (!target.empty()) route["href"] = (isQuiz ? "/v3/demo/quiz/" : steps) + target;
    }
    return step;
}

static Reply Demo(Visit& visit) {
    const Json& demo = visit.school->demo;
    return Give({{"type", "GuidedDemo"},
                 {"guided_demo_enabled", visit.account.isGuest},
                 {"total_steps", demo.at("total_steps")},
                 {"current_step_route", LinkToStep(visit, demo.at("first step"))}});
}

static Reply Step(Visit& visit) {
    if (!visit.school->demo.at("steps").contains(visit.Name()))
        return Refuse(404, "not_found", "There is no such step.");
    return Give(StepNode(visit, visit.Name()));
}

// A level like any other, which says at its start that it belongs to the demo.
static Reply Quiz(Visit& visit) {
    const Mission* mission = visit.school->FindMission(visit.Name());
    if (!mission) return Refuse(404, "not_found", "There is no such mission.");
    Json level = Tree(visit).LevelNode({mission, 1});
    level["start"]["params"]["guided_demo"] = "1";
    return Give(level);
}

static void AddEnding(Visit& visit, const LevelStarted& started) {
    if (!visit.form.Find("guided_demo")) return;
    visit.SendAhead(steps + "end", StepNode(visit, "end"));
    started.session["guided_demo_endscreen"] = LinkToStep(visit, "end");
}

static void OfferDemo(Visit& visit, const MeAsked& asked) {
    if (visit.account.isGuest) asked.me["guided_demo"] = Link("/v3/demo", "GuidedDemo");
}

static void NudgeParents(Visit& visit, const HomeAsked&) {
    if (!visit.account.isGuest) return;
    const Json pages = Json::array({LinkToStep(visit, "parent-goal"), LinkToStep(visit, "parent-report")});
    visit.SendAhead("/v3/guest-play", {{"type", "GuestPlay"}, {"parent_banner", pages}});
}

Feature DemoFeature() {
    return {.name = "demo",
            .addresses = {{"GET", "/v3/demo", For::User, Demo},
                          {"GET", "/v3/demo/steps/*", For::User, Step},
                          {"GET", "/v3/demo/quiz/*/*", For::User, Quiz}},
            .listeners = {OfferDemo, AddEnding, NudgeParents}};
}

}  // namespace Backend
