#include "backend/lexora/lexora.h"

#include "backend/home/home.h"
#include "backend/missions/missions.h"
#include "backend/missions/tree.h"

namespace Backend {

static constexpr const char* homeType = "LexoraStandaloneHome";
static constexpr const char* testAddress = "/v3/lexora/test";

static bool FollowsProgramme(const Visit& visit) { return HomeGivenTo(visit) == "lexora"; }

static const Json& ProgrammeOf(const Visit& visit) { return visit.school->home.at("lexora"); }

static LevelRef StarterTestOf(const Visit& visit) { return visit.school->FindLevel(ProgrammeOf(visit).at("test")); }

// Empty until its parents have chosen one.
static std::string ProviderOf(const Visit& visit) {
    for (const Json& child : visit.school->children)
        if (child.at("username") == visit.account.username) return child.value("provider", "");
    return "";
}

static std::string LogoOfProvider(const Visit& visit) {
    return visit.Picture(ProviderOf(visit) == "zidk" ? "lexora/provider-kite" : "lexora/provider-sprout");
}

static void GiveOwnHome(Visit& visit, const HomeKindAsked& home) {
    if (FollowsProgramme(visit)) home.type = homeType;
}

static void FillHome(Visit& visit, const HomeAsked& home) {
    if (home.page["type"] != homeType) return;
    home.page["no_lexora_provider"] = ProviderOf(visit).empty();
    const LevelRef test = StarterTestOf(visit);
    Tree tree(visit);
    if (!test || !tree.IsFinished(test.Name())) {
        home.page["lexora_tabs"] = Link(testAddress, "DictavoMandatoryStarterTestHref");
        return;
    }
    const Subject& subject = *visit.school->Find(test.mission->subject);
    Json page = tree.SubjectNode(subject);
    page["image_url"] = visit.Picture("lexora/emblem");
    home.AddWidget("lexora_tabs", "/v3/subjects/" + subject.name, page);
}

static Reply StarterTest(Visit& visit) {
    const LevelRef test = StarterTestOf(visit);
    if (!test || !FollowsProgramme(visit)) return Refuse(404, "not_found", "There is no test to take.");
    Json quiz = Tree(visit).LevelNode(test);
    quiz.update(ProgrammeOf(visit).at("before"));
    quiz["quiz_style"] = "dictavo_startertest";
    quiz["image_url"] = LogoOfProvider(visit);
    quiz["image_background_url"] = visit.Picture("lexora/background");
    return Give(quiz);
}

// In place of the usual ending, the provider has the last word.
static void EndWithProvider(Visit& visit, const LevelStarted& started) {
    const bool isTest = FollowsProgramme(visit) && ProgrammeOf(visit).at("test") == Json(started.level.Name());
    if (!isTest || !started.isFirstTime) return;
    constexpr const char* address = "/v3/lexora/ending";
    Json ending = ProgrammeOf(visit).at("after");
    ending["type"] = "DictavoEndscreen";
    ending["provider_ident_image_url"] = LogoOfProvider(visit);
    ending["background_image_url"] = visit.Picture("lexora/background");
    visit.SendAhead(address, ending);
    started.session["dictavo_endscreen"] = Action(address);
    started.session.erase("suggested_mission");  // its button then leads home
}

Feature LexoraFeature() {
    return {.name = "lexora",
            .addresses = {{"GET", testAddress, For::User, StarterTest}},
            .listeners = {GiveOwnHome, FillHome, EndWithProvider}};
}

}  // namespace Backend
