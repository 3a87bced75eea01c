// The home screen and its tabs, which other features fill.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature HomeFeature();

// "themed", "mandatory" or "lexora" where school.json says so; else empty.
std::string HomeGivenTo(const Visit&, const Account&);
inline std::string HomeGivenTo(const Visit& visit) { return HomeGivenTo(visit, visit.account); }
std::vector<const Subject*> SubjectsOf(Visit&, const Account&);  // that its home has
bool FollowsProgramme(const Visit&, const Account&);  // for languages, which has no goals, piggy bank or battles
Json HomePage(Visit&);

// Event: features may give the child another home than the plain one. That is then its library.
struct HomeKindAsked {
    std::string& type;  // "OrvantaHome"
};

// Event: features may leave a child only some of the school's subjects.
struct SubjectsAsked {
    const Account& child;
    std::vector<const Subject*>& subjects;
};

// Event: the child is about to see its home or library, and how rich it is.
struct HomeComing {};

// Event: the home or the library is being put together.
struct HomeAsked {
    Visit& visit;
    Json& page;

    // Sends the widget ahead, and links to it under the key.
    void AddWidget(const std::string& key, const std::string& href, Json widget) const;
};

// Event: the tabs are being listed.
struct TabsAsked {
    std::map<int, std::string>& tabs;  // by their place from left to right: home is 10, library 20, profile 90
};

}  // namespace Backend
