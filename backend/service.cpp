#include "backend/service.h"

#include "backend/answers.h"

#include <algorithm>
#include <iostream>

namespace Backend {

namespace {

enum class For { Anybody, Child };

struct Address {
    std::string_view method, path;  // a star stands for one name
    For who;
    Reply (*answer)(Visit&);
};

constexpr Address addresses[] = {
    {"GET", "/art/*/*", For::Anybody, Picture},

    {"POST", "/oauth2/token", For::Anybody, Token},
    {"GET", "/v3/init", For::Anybody, Init},
    {"GET", "/v3/me", For::Child, Me},
    {"GET", "/v3/extra-features", For::Child, ExtraFeatures},

    {"GET", "/v3/home", For::Child, Home},
    {"GET", "/v3/library", For::Child, Library},
    {"GET", "/v3/tabs", For::Child, Tabs},
    {"GET", "/v3/subjects", For::Child, Subjects},
    {"GET", "/v3/featured", For::Child, FeaturedTrainers},
    {"GET", "/v3/subjects/*", For::Child, SubjectPage},
    {"GET", "/v3/categories/*/*", For::Child, CategoryPage},
    {"GET", "/v3/missions/*/*", For::Child, MissionPage},
    {"GET", "/v3/player", For::Child, PlayerData},
    {"GET", "/v3/messages", For::Child, Messages},
};

}  // namespace

Service::Service(Settings given)
    : settings(std::move(given)), schools(ReadSchools(settings.content)), store(settings.data / "backend.db") {}

// Of a child that has logged in the school is known; others ask the one in the address, as in "/pl/v3/init".
const School* Service::TakeSchool(std::string_view& path) const {
    const auto isAsked = [&](const School& school) { return path.starts_with("/" + school.language + "/"); };
    const auto found = std::ranges::find_if(schools, isAsked);
    if (found == schools.end()) return &schools.front();
    path.remove_prefix(found->language.size() + 1);
    return &*found;
}

Reply Service::Answer(const Request& request) try {
    const std::scoped_lock lock(mutex);
    std::string_view path = request.path;
    const School* school = TakeSchool(path);
    return faults.Spoil(path, [&] { return Route(request, path, *school); });
} catch (const std::exception& error) {
    std::cerr << request.method << ' ' << request.path << ": " << error.what() << '\n';
    return Refuse(500, "internal_error", "The server made a mistake.");
}

Reply Service::Route(const Request& request, std::string_view path, const School& school) {
    bool isKnown = false;
    for (const Address& address : addresses) {
        auto names = Match(address.path, path);
        if (!names) continue;
        isKnown = true;
        if (address.method != request.method) continue;
        Visit visit{settings, schools, store, request, &school, {}, std::move(*names), ReadForm(request.body)};
        if (address.who == For::Child && !Recognise(visit))
            return Refuse(401, "invalid_token", "The access token has expired or is unknown.");
        return address.answer(visit);
    }
    return isKnown ? Refuse(405, "method_not_allowed", "This address takes another method.")
                   : Refuse(404, "not_found", "There is nothing at " + request.path + ".");
}

bool Service::Recognise(Visit& visit) {
    constexpr std::string_view bearer = "Bearer ";
    if (!visit.request.authorization.starts_with(bearer)) return false;
    const auto account = store.Owner(Store::Key::Access, visit.request.authorization.substr(bearer.size()));
    if (!account) return false;
    visit.account = *account;
    visit.school = &*std::ranges::find(schools, account->language, &School::language);
    return true;
}

void Service::Misbehave(Fault fault) {
    const std::scoped_lock lock(mutex);
    faults.Add(std::move(fault));
}

std::string Service::Hear(const std::string&) { return {}; }

}  // namespace Backend
