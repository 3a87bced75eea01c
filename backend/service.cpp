#include "backend/service.h"

#include "backend/answers.h"

#include "engine/crypto/crypto.h"
#include "engine/http/url.h"

#include <algorithm>
#include <iostream>

namespace Backend {

namespace {

enum class For { Anybody, App, Child };  // the app shows its client id and secret, a child a token

struct Address {
    std::string_view method, path;  // a star stands for one name
    For who;
    Reply (*answer)(Visit&);
};

constexpr Address addresses[] = {
    {"GET", "/art/*/*", For::Anybody, Picture},
    {"GET", "/speech/*/*", For::Anybody, Speech},

    {"GET", "/fonts/*", For::Anybody, Font},
    {"GET", "/check", For::Anybody, Check},

    {"GET", "/login", For::Anybody, LoginPage},
    {"GET", "/login/options", For::Anybody, LoginOptions},
    {"GET", "/login/*", For::Anybody, LoginFile},
    {"POST", "/login/password", For::Anybody, LoginByName},
    {"POST", "/login/guest", For::Anybody, LoginAsGuest},
    {"POST", "/login/child", For::Anybody, LoginAgain},
    {"POST", "/vitrak/migrate-shortcut", For::Child, RememberChild},

    {"POST", "/oauth2/token", For::Anybody, Token},
    {"GET", "/v3/init", For::Anybody, Init},
    {"POST", "/v3/recover/*", For::App, RecoverLogin},
    {"GET", "/v3/me", For::Child, Me},
    {"GET", "/v3/extra-features", For::Child, ExtraFeatures},
    {"GET", "/v3/player", For::Child, PlayerData},
    {"GET", "/v3/profile", For::Child, Profile},
    {"POST", "/v3/profile/grade", For::Child, ChangeGrade},
    {"GET", "/push/*/*", For::Anybody, OpenSocket},  // which looks at the token in the address

    {"GET", "/v3/home", For::Child, Home},
    {"GET", "/v3/library", For::Child, Library},
    {"GET", "/v3/tabs", For::Child, Tabs},
    {"GET", "/v3/messages", For::Child, Messages},
    {"GET", "/v3/featured", For::Child, FeaturedTrainers},
    {"GET", "/v3/subjects", For::Child, Subjects},
    {"GET", "/v3/subjects/*", For::Child, SubjectPage},
    {"GET", "/v3/categories/*/*", For::Child, CategoryPage},
    {"GET", "/v3/missions/*/*", For::Child, MissionPage},
    {"GET", "/v3/missions/*/*/*", For::Child, LevelPage},

    {"GET", "/v3/missions/*/*/*/instructions", For::Child, Instructions},
    {"POST", "/v3/missions/*/*/*/start", For::Child, StartLevel},
    {"POST", "/v3/sessions/*/answers", For::Child, AnswerQuestion},
    {"GET", "/v3/quiz-exit-modal", For::Child, QuizExitModal},

    {"POST", "/v3/events", For::App, TakeReport},
    {"POST", "/v3/metrics", For::App, TakeReport},
    {"POST", "/v3/exceptions", For::App, TakeException},
    {"POST", "/v3/push-token", For::Child, TakeReport},
    {"POST", "/v3/app-review", For::Child, TakeReport},
};

constexpr std::size_t largestForm = 1 << 16;  // larger bodies are files

}  // namespace

Service::Service(Settings given, const std::vector<School>& schools)
    : settings(std::move(given)), schools(schools), store(settings.data / "backend.db") {}

// Of a child that has logged in the school is known; others ask the one in the address, as in "/pl/v3/init".
const School* Service::TakeSchool(std::string_view& path) const {
    const auto isAsked = [&](const School& school) { return path.starts_with("/" + school.language + "/"); };
    const auto found = std::ranges::find_if(schools, isAsked);
    if (found == schools.end()) return &schools.front();
    path.remove_prefix(found->language.size() + 1);
    return &*found;
}

Reply Service::Answer(const Request& request) {
    Reply reply = AnswerInTurn(request);
    if (reply.slowly) reply.slowly(reply);
    return reply;
}

Reply Service::AnswerInTurn(const Request& request) {
    const std::scoped_lock lock(mutex);
    std::string_view path = request.path;
    const School* school = TakeSchool(path);
    if (settings.takesOrders && path == "/misbehave") {
        faults.Add(ReadFault(Engine::ParseQuery(request.body)));
        return Give({{"ok", 1}});
    }
    return faults.Spoil(path, [&] { return Route(request, path, *school); });
}

Reply Service::Route(const Request& request, std::string_view path, const School& school) {
    bool isKnown = false;
    for (const Address& address : addresses) {
        auto names = Match(address.path, path);
        if (!names) continue;
        isKnown = true;
        if (address.method != request.method) continue;
        const bool hasForm = request.body.size() <= largestForm;
        Visit visit{settings, schools, store, request, &school, {}, std::move(*names),
                    hasForm ? Engine::ParseQuery(request.body) : TextMap()};
        if (address.who == For::Child && !Recognise(visit))
            return Refuse(401, "invalid_token", "The access token has expired or is unknown.");
        if (address.who == For::App && !IsClient(request.authorization))
            return Refuse(401, "invalid_client", "This app is not known here.");
        try {
            return address.answer(visit);
        } catch (const std::exception& error) {
            std::cerr << address.method << ' ' << address.path << ": " << error.what() << '\n';
            return Refuse(500, "internal_error", "The server made a mistake.");
        }
    }
    return isKnown ? Refuse(405, "method_not_allowed", "This address takes another method.")
                   : Refuse(404, "not_found", "There is nothing at " + request.path + ".");
}

bool Service::IsClient(const std::string& authorization) const {
    return std::ranges::any_of(settings.clients, [&](const auto& client) {
        return authorization == "Basic " + Engine::ToBase64(client.first + ":" + client.second);
    });
}

bool Service::Recognise(Visit& visit) {
    constexpr std::string_view bearer = "Bearer ";
    if (!visit.request.authorization.starts_with(bearer)) return false;
    const auto account = store.Owner(Store::Key::Access, visit.request.authorization.substr(bearer.size()));
    if (!account) return false;
    visit.account = *account;
    visit.school = &visit.SchoolOf(*account);
    return true;
}

void Service::Misbehave(Fault fault) {
    const std::scoped_lock lock(mutex);
    faults.Add(std::move(fault));
}

}  // namespace Backend
