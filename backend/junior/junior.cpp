#include "backend/junior/junior.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/junior/content.h"
#include "backend/junior/media.h"
#include "backend/junior/worlds.h"
#include "engine/objects/parse_json.h"

#include <iostream>

namespace Backend {

namespace Junior {
namespace {

using Engine::ValueAt;

// The edition cannot refresh a token, and asks again with its spent code when it starts anew: then the token counts.
Reply Token(Visit& visit) {
    constexpr std::chrono::seconds life = std::chrono::days(7);
    const std::string* const secret = visit.settings.clients.Find(visit.form["client_id"]);
    if (!secret || *secret != visit.form["client_secret"]) return Refuse(400, "invalid_client", "Unknown app.");
    if (visit.form["grant_type"] != "authorization_code") return Refuse(400, "unsupported_grant_type", "Use a code.");

    constexpr std::string_view bearer = "Bearer ";
    const std::string& shown = visit.request.authorization;
    const std::string earlier = shown.starts_with(bearer) ? shown.substr(bearer.size()) : "";
    const std::optional<Account> owner = OwnerOf(visit, Key::Code, visit.form["code"]);
    if (owner) RemoveKey(visit, visit.form["code"]);
    if (owner ? owner->isParent : !FindBearer(visit, earlier))
        return Refuse(400, "invalid_grant", "This code has been used, is too old, or is not a child's.");
    const std::string token = owner ? MakeKey(visit, Key::Access, *owner, life) : earlier;
    return Give({{"access_token", token}, {"token_type", "Bearer"}});
}

Reply Game(Visit& visit) {
    Json game = Written(visit, "games/" + visit.names[0]);
    if (game.is_null()) return RefuseUnknown();
    game["end_href"] = LinkTo("/games/" + visit.names[0] + "/end", "POST");
    return Give(OnTheWire(visit, game));
}

Reply EndGame(Visit& visit) {
    if (Written(visit, "games/" + visit.names[0]).is_null()) return RefuseUnknown();
    const Json result = Engine::ParseJson(visit.request.body);
    const auto state = ValueAt<std::string>(result, "state");
    const double duration = ValueAt(result, "duration", -1.0), ratio = ValueAt(result, "correct_ratio", -1.0);
    if ((state != "completed" && state != "interrupted") || duration < 0 || ratio < 0 || ratio > 1)
        return Refuse(400, "no_result", "This is no result.");
    visit.database.Run("INSERT INTO junior_result VALUES (?, ?, ?, ?, ?, ?)",
                       {visit.account.id, visit.names[0], state, duration, ratio, visit.clock.Seconds()});
    return Give(Json::object());
}

// There is one for nearly everything that a child does, so they are only counted.
Reply CountEvent(Visit& visit) {
    constexpr std::size_t longestName = 60;
    const auto name = ValueAt<std::string>(Engine::ParseJson(visit.request.body), "event_name");
    if (name.empty() || name.size() > longestName) return Refuse(400, "no_event", "This is no event.");
    visit.database.Run("INSERT INTO junior_event VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET count = count + 1",
                       {visit.account.id, name});
    return Give(Json::object());
}

Reply TakeError(Visit& visit) {
    constexpr int mostKept = 200;
    const Json report = Engine::ParseJson(visit.request.body);
    const std::string error = ValueAt<std::string>(report, "error").substr(0, 2000);
    if (error.empty()) return Refuse(400, "no_report", "This is no report.");
    std::cerr << "Kelmo Junior reports " << Engine::ToText(Json(error.substr(0, 500))) << '\n';
    visit.database.Run("INSERT INTO junior_error VALUES (?, ?, ?)", {visit.account.id, error, visit.clock.Seconds()});
    visit.database.Run("DELETE FROM junior_error WHERE account = ?1 AND rowid NOT IN "
                       "(SELECT rowid FROM junior_error WHERE account = ?1 ORDER BY rowid DESC LIMIT ?2)",
                       {visit.account.id, mostKept});
    return Give(Json::object());
}

void Forget(Visit& visit, const AccountDeleted& account) {
    for (const std::string table : {"junior_area", "junior_result", "junior_event", "junior_error"})
        visit.database.Run("DELETE FROM " + table + " WHERE account = ?", {account.id});
}

}  // namespace
}  // namespace Junior

Feature JuniorFeature() {
    return {.name = "junior",
            .steps =
                {
                    "CREATE TABLE junior_area (account INTEGER, area INTEGER, is_placed INTEGER, q INTEGER, r INTEGER, "
                    "is_completed INTEGER, PRIMARY KEY (account, area))",
                    "CREATE TABLE junior_result (account INTEGER, game TEXT, state TEXT, duration REAL, "
                    "correct_ratio REAL, time INTEGER)",
                    "CREATE TABLE junior_event (account INTEGER, name TEXT, count INTEGER, "
                    "PRIMARY KEY (account, name))",
                    "CREATE TABLE junior_error (account INTEGER, error TEXT, time INTEGER)",
                },
            .addresses =
                {
                    {"POST", "/junior/token", For::Anybody, Junior::Token},
                    {"GET", "/junior/init", For::User, Junior::Start},
                    {"GET", "/junior/worlds/*", For::User, Junior::World},
                    {"GET", "/junior/worlds/*/reactions", For::User, Junior::Reactions},
                    {"POST", "/junior/worlds/*/areas/*/unlock", For::User, Junior::UnlockArea},
                    {"POST", "/junior/worlds/*/areas/*/complete", For::User, Junior::CompleteArea},
                    {"GET", "/junior/games/*", For::User, Junior::Game},
                    {"POST", "/junior/games/*/end", For::User, Junior::EndGame},
                    {"POST", "/junior/events", For::User, Junior::CountEvent},
                    {"POST", "/junior/errors", For::User, Junior::TakeError},
                    {"GET", "/junior/pictures/*", For::Anybody, Junior::Picture},
                    {"GET", "/junior/sounds/*", For::Anybody, Junior::Sound},
                },
            .listeners = {Junior::Forget}};
}

}  // namespace Backend
