#include "backend/home/home.h"

#include "backend/accounts/player.h"

namespace Backend {

void HomeAsked::AddWidget(const std::string& key, const std::string& href, Json widget) const {
    page[key] = Link(href, widget.at("type"));
    visit.SendAhead(href, std::move(widget));
}

static Json TabsNode(Visit& visit) {
    std::map<int, std::string> tabs = {{10, "home"}, {20, "library"}, {90, "profile"}};
    visit.Announce(TabsAsked{tabs});
    Json names = Json::array();
    for (const auto& [place, name] : tabs) names.push_back(name);
    return {{"type", "OrvantaTabs"}, {"tabs", names}};
}

// Home and library show the same widgets, which is why both name the same addresses.
static Reply HomeOfType(Visit& visit, const std::string& type) {
    Json page = {{"type", type}, {"learning_games", Json::array()}};
    const HomeAsked home{visit, page};
    home.AddWidget("tabs", "/v3/tabs", TabsNode(visit));
    SendPlayerData(visit);
    visit.Announce(home);
    return Give(std::move(page));
}

static Reply Home(Visit& visit) { return HomeOfType(visit, "OrvantaHome"); }
static Reply Library(Visit& visit) { return HomeOfType(visit, "OrvantaLibrary"); }
static Reply Tabs(Visit& visit) { return Give(TabsNode(visit)); }
static Reply Messages(Visit&) { return Give({{"type", "Messages"}, {"messages", Json::array()}}); }

Feature HomeFeature() {
    return {.name = "home",
            .addresses = {
                {"GET", "/v3/home", For::User, Home},
                {"GET", "/v3/library", For::User, Library},
                {"GET", "/v3/tabs", For::User, Tabs},
                {"GET", "/v3/messages", For::User, Messages},
            }};
}

}  // namespace Backend
