#include "backend/home/home.h"

#include "backend/accounts/player.h"

namespace Backend {

void HomeAsked::AddWidget(const std::string& key, const std::string& href, Json widget) const {
    page[key] = Link(href, widget.at("type"));
    visit.SendAhead(href, std::move(widget));
}

std::string HomeGivenTo(const Visit& visit, const Account& account) {
    const Json* const child = visit.SchoolOf(account).FindChild(account.firstUsername);
    return child ? child->value("home", "") : "";
}

bool FollowsProgramme(const Visit& visit, const Account& account) { return HomeGivenTo(visit, account) == "lexora"; }

std::vector<const Subject*> SubjectsOf(Visit& visit, const Account& child) {
    std::vector<const Subject*> subjects;
    for (const Subject& subject : visit.SchoolOf(child).subjects) subjects.push_back(&subject);
    visit.Announce(SubjectsAsked{child, subjects});
    return subjects;
}

static std::string TypeOfHome(Visit& visit) {
    std::string type = "OrvantaHome";
    visit.Announce(HomeKindAsked{type});
    return type;
}

static Json TabsNode(Visit& visit) {
    const std::string type = TypeOfHome(visit);
    std::map<int, std::string> tabs = {{10, type == "OrvantaThemedHome" ? "themed_home" : "home"}, {90, "profile"}};
    if (type != "OrvantaHome" && type != "LexoraStandaloneHome") tabs[20] = "library";
    visit.Announce(TabsAsked{tabs});
    Json names = Json::array();
    for (const auto& [place, name] : tabs) names.push_back(name);
    return {{"type", "OrvantaTabs"}, {"tabs", names}};
}

// Home and library show the same widgets, which is why both name the same addresses.
static Json PageOfType(Visit& visit, const std::string& type) {
    visit.Announce(HomeComing());
    Json page = {{"type", type}, {"learning_games", Json::array()}};
    const HomeAsked home{visit, page};
    home.AddWidget("tabs", "/v3/tabs", TabsNode(visit));
    SendPlayerData(visit);
    visit.Announce(home);
    return page;
}

Json HomePage(Visit& visit) { return PageOfType(visit, TypeOfHome(visit)); }

static Reply Home(Visit& visit) { return Give(HomePage(visit)); }
static Reply Library(Visit& visit) { return Give(PageOfType(visit, "OrvantaLibrary")); }
static Reply Tabs(Visit& visit) { return Give(TabsNode(visit)); }

Feature HomeFeature() {
    return {.name = "home",
            .addresses = {
                {"GET", "/v3/home", For::User, Home},
                {"GET", "/v3/library", For::User, Library},
                {"GET", "/v3/tabs", For::User, Tabs},
            }};
}

}  // namespace Backend
