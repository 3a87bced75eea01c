#include "backend/lexora/lexora.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/files/files.h"
#include "backend/home/home.h"
#include "backend/missions/missions.h"
#include "backend/missions/questions.h"
#include "backend/missions/tree.h"
#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/parents/parent_home.h"
#include "backend/school/wording.h"

namespace Backend {

static constexpr const char* homeType = "LexoraStandaloneHome";
static constexpr const char* testAddress = "/v3/lexora/test";
static constexpr const char* chooserAddress = "/parent/lexora";

static bool FollowsProgramme(const Visit& visit) { return FollowsProgramme(visit, visit.account); }

static const Json& ProgrammeOf(const School& school) { return school.home.at("lexora"); }
static const Json& ProgrammeOf(const Visit& visit) { return ProgrammeOf(*visit.school); }

static LevelRef StarterTestOf(const Visit& visit) { return visit.school->FindLevel(ProgrammeOf(visit).at("test")); }

// Empty until its parents have chosen one.
static std::string ProviderOf(Visit& visit, const Account& child) {
    for (const Row& row : visit.database.Run("SELECT provider FROM lexora_provider WHERE account = ?", {child.id}))
        return row.Text("provider");
    const Json* const readyMade = visit.SchoolOf(child).FindChild(child.firstUsername);
    return readyMade ? readyMade->value("provider", "") : "";
}

static std::string LogoOf(const std::string& provider) {
    return provider == "zidk" ? "lexora/provider-kite" : "lexora/provider-sprout";
}
static std::string LogoOfProvider(Visit& visit) { return visit.Picture(LogoOf(ProviderOf(visit, visit.account))); }

// ---- Its home

static void GiveOwnHome(Visit& visit, const HomeKindAsked& home) {
    if (FollowsProgramme(visit)) home.type = homeType;
}

static void KeepToSubject(Visit& visit, const SubjectsAsked& asked) {
    if (!FollowsProgramme(visit, asked.child)) return;
    const std::string own = ProgrammeOf(visit.SchoolOf(asked.child)).at("subject");
    std::erase_if(asked.subjects, [&](const Subject* subject) { return subject->name != own; });
}

static void ShowEmblem(Visit& visit, const SubjectShown& shown) {
    if (FollowsProgramme(visit)) shown.page["image_url"] = visit.Picture("lexora/emblem");
}

static void FillHome(Visit& visit, const HomeAsked& home) {
    if (home.page["type"] != homeType) return;
    home.page["no_lexora_provider"] = ProviderOf(visit, visit.account).empty();
    const LevelRef test = StarterTestOf(visit);
    Tree tree(visit);
    if (test && !tree.IsFinished(test.Name())) {
        home.page["lexora_tabs"] = Link(testAddress, "DictavoMandatoryStarterTestHref");
        return;
    }
    const Subject& subject = *SubjectsOf(visit, visit.account).at(0);
    home.AddWidget("lexora_tabs", "/v3/subjects/" + subject.name, tree.SubjectNode(subject));
}

// ---- Its test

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

// ---- Its methods, each with its own board of sounds

// Children of other homes have that of the first.
static void GiveBoardOfSounds(Visit& visit, const QuestionMade& made) {
    if (!made.question.value("can_display_on_screen_keyboard", false)) return;
    const std::string provider = ProviderOf(visit, visit.account);
    made.question["dictavo_provider"] = provider.empty() ? "rid" : provider;
}

static void AskParentToChoose(Visit& visit, const ChildListed& listed) {
    const Account& child = listed.child;
    if (!FollowsProgramme(visit, child) || !ProviderOf(visit, child).empty()) return;
    const std::string key = MakeKey(visit, Key::Page, child, std::chrono::days(7));
    listed.entry["dictavo_provider_chooser_url"] = visit.request.address + chooserAddress + "?key=" + key;
}

// The choice is made in a browser.
static TextMap WordsOfChoice(Visit& visit, const Account& child, const std::string& chosen) {
    const Json& written = ProgrammeOf(visit).at("choice");
    const TextMap known = {{"name", child.name}, {"method", written.value(chosen, "")}};
    TextMap words = {{"rid is chosen", ""}, {"zidk is chosen", ""}, {"key", EscapeHtml(visit.form["key"])}};
    for (const auto& [key, text] : written.items()) words[key] = EscapeHtml(FillGaps(text.get<std::string>(), known));
    words[chosen + " is chosen"] = "disabled";
    return words;
}

static std::string ChoiceForm(Visit& visit, const TextMap& words) {
    return FillGaps(GiveFile(visit.settings.page / "lexora.html").body, words);
}

static Reply ChooserPage(Visit& visit) {
    const std::optional<Account> child = OwnerOf(visit, Key::Page, visit.form["key"]);
    if (child) visit.school = &visit.SchoolOf(*child);
    if (!child || !FollowsProgramme(visit, *child)) return PageIsTooOld(visit);
    const std::string provider = ProviderOf(visit, *child);
    const bool isChosen = !provider.empty();
    TextMap gaps = WordsOfChoice(visit, *child, provider);
    gaps["form"] = ChoiceForm(visit, gaps);
    gaps["lead"] = gaps[isChosen ? "chosen" : "explanation"];
    gaps["picture"] = isChosen ? LogoOf(provider) : "lexora/emblem";
    gaps["report"] = "";
    return PageToRead(visit, gaps);
}

// Whoever has chosen may change its mind.
static void AddChoiceToOverview(Visit& visit, const ChildOverviewed& overview) {
    if (!FollowsProgramme(visit, overview.child)) return;
    TextMap words = WordsOfChoice(visit, overview.child, ProviderOf(visit, overview.child));
    overview.html += "<details><summary>" + words["title"] + "</summary>" + ChoiceForm(visit, words) + "</details>";
}

static Reply ChooseProvider(Visit& visit) {
    const std::optional<Account> child = OwnerOf(visit, Key::Page, visit.form["key"]);
    const std::string provider = visit.form["provider"];
    if (!child || (provider != "rid" && provider != "zidk")) return ChooserPage(visit);
    visit.database.Run("REPLACE INTO lexora_provider VALUES (?, ?)", {child->id, provider});
    TellOfFamily(visit, *child);  // which may be waiting for this
    if (const auto parent = ParentOf(visit, *child)) TellOfFamily(visit, *parent);
    return {.status = 303, .location = "?key=" + visit.form["key"]};
}

static void ForgetProvider(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM lexora_provider WHERE account = ?", {account.id});
}

Feature LexoraFeature() {
    return {.name = "lexora",
            .steps = {"CREATE TABLE lexora_provider (account INTEGER PRIMARY KEY, provider TEXT)",
                      // These were the test before it had words of its own. Nobody takes it twice.
                      "INSERT OR IGNORE INTO progress SELECT account, 'spelling/lexora/1', marks FROM progress "
                      "WHERE level IN ('spelling/dictee/1', 'spelling/dyktando/1', 'spelling/diktat-und-wortarten/1') "
                      "AND marks NOT LIKE '%0%'"},
            .addresses = {{"GET", testAddress, For::User, StarterTest},
                          {"GET", chooserAddress, For::Anybody, ChooserPage},
                          {"POST", chooserAddress, For::Anybody, ChooseProvider}},
            .listeners = {GiveOwnHome, KeepToSubject, ShowEmblem, FillHome, EndWithProvider, GiveBoardOfSounds,
                          AskParentToChoose, AddChoiceToOverview, ForgetProvider}};
}

}  // namespace Backend
