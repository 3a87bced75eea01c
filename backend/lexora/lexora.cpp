#include "backend/lexora/lexora.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/files/files.h"
#include "backend/home/home.h"
#include "backend/missions/missions.h"
#include "backend/missions/tree.h"
#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/parents/parent_home.h"
#include "backend/school/wording.h"

namespace Backend {

static constexpr const char* homeType = "LexoraStandaloneHome";
static constexpr const char* testAddress = "/v3/lexora/test";
static constexpr const char* chooserAddress = "/parent/lexora";

static bool FollowsProgramme(const Visit& visit, const Account& account) {
    const Json* const child = visit.school->FindChild(account.username);
    return child && child->value("home", "") == "lexora";
}
static bool FollowsProgramme(const Visit& visit) { return FollowsProgramme(visit, visit.account); }

static const Json& ProgrammeOf(const Visit& visit) { return visit.school->home.at("lexora"); }

static LevelRef StarterTestOf(const Visit& visit) { return visit.school->FindLevel(ProgrammeOf(visit).at("test")); }

// Empty until its parents have chosen one.
static std::string ProviderOf(Visit& visit, const Account& child) {
    for (const Row& row : visit.database.Run("SELECT provider FROM lexora_provider WHERE account = ?", {child.id}))
        return row.Text("provider");
    const Json* const readyMade = visit.school->FindChild(child.username);
    return readyMade ? readyMade->value("provider", "") : "";
}

static std::string LogoOf(const std::string& provider) {
    return provider == "zidk" ? "lexora/provider-kite" : "lexora/provider-sprout";
}
static std::string LogoOfProvider(Visit& visit) { return visit.Picture(LogoOf(ProviderOf(visit, visit.account))); }

static void GiveOwnHome(Visit& visit, const HomeKindAsked& home) {
    if (FollowsProgramme(visit)) home.type = homeType;
}

static void FillHome(Visit& visit, const HomeAsked& home) {
    if (home.page["type"] != homeType) return;
    home.page["no_lexora_provider"] = ProviderOf(visit, visit.account).empty();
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

// ---- A parent chooses the method, in a browser

static void OfferChoice(Visit& visit, const ChildListed& listed) {
    const Account& child = listed.child;
    if (!FollowsProgramme(visit, child) || !ProviderOf(visit, child).empty()) return;
    const std::string key = MakeKey(visit, Key::Page, child, std::chrono::days(7));
    listed.entry["dictavo_provider_chooser_url"] = visit.request.address + chooserAddress + "?key=" + key;
}

static Reply ChooserPage(Visit& visit) {
    const std::optional<Account> child = OwnerOf(visit, Key::Page, visit.form["key"]);
    if (child) visit.school = &visit.SchoolOf(*child);
    if (!child || !FollowsProgramme(visit, *child)) return PageIsTooOld(visit);
    TextMap gaps;
    for (const auto& [key, text] : ProgrammeOf(visit).at("choice").items())
        gaps[key] = EscapeHtml(FillGaps(text.get<std::string>(), {{"name", child->name}}));
    gaps["key"] = EscapeHtml(visit.form["key"]);
    const std::string provider = ProviderOf(visit, *child);
    const bool isChosen = !provider.empty();
    gaps["lead"] = gaps[isChosen ? "chosen" : "explanation"];
    gaps["picture"] = isChosen ? LogoOf(provider) : "lexora/emblem";
    gaps["report"] = "";
    gaps["form"] = isChosen ? "" : FillGaps(GiveFile(visit.settings.page / "lexora.html").body, gaps);
    return PageToRead(visit, gaps);
}

static Reply ChooseProvider(Visit& visit) {
    const std::optional<Account> child = OwnerOf(visit, Key::Page, visit.form["key"]);
    const std::string provider = visit.form["provider"];
    if (child && (provider == "rid" || provider == "zidk")) {
        visit.database.Run("REPLACE INTO lexora_provider VALUES (?, ?)", {child->id, provider});
        if (const auto parent = ParentOf(visit, *child)) TellParentOfFamily(visit, *parent);
    }
    return ChooserPage(visit);
}

static void ForgetProvider(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM lexora_provider WHERE account = ?", {account.id});
}

Feature LexoraFeature() {
    return {.name = "lexora",
            .steps = {"CREATE TABLE lexora_provider (account INTEGER PRIMARY KEY, provider TEXT)"},
            .addresses = {{"GET", testAddress, For::User, StarterTest},
                          {"GET", chooserAddress, For::Anybody, ChooserPage},
                          {"POST", chooserAddress, For::Anybody, ChooseProvider}},
            .listeners = {GiveOwnHome, FillHome, EndWithProvider, OfferChoice, ForgetProvider}};
}

}  // namespace Backend
