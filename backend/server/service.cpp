#include "backend/server/service.h"

#include "backend/server/pool.h"
#include "backend/server/storage.h"
#include "engine/crypto/crypto.h"
#include "engine/http/url.h"
#include "engine/objects/parse_json.h"
#include "engine/objects/unicode.h"

#include <algorithm>
#include <iostream>

namespace Backend {

using namespace std::chrono_literals;

namespace {

constexpr std::size_t largestForm = 1 << 16;      // larger bodies are files
constexpr std::size_t longestField = 4000;        // in UTF-16 units
constexpr int mostFields = 500;

struct RollBack {};

// Names, addresses and digests of passwords are for the server's own user alone.
std::filesystem::path MadePrivate(const std::filesystem::path& folder) {
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    return folder;
}

// What features see is text that can be stored, shown and written as JSON, whatever bytes were sent.
std::string CleanText(std::string_view sent) {
    std::string text;
    for (sent = Engine::FirstUtf16Units(sent, longestField); !sent.empty();) {
        const char32_t character = Engine::TakeCharacter(sent);
        if (character >= U' ' || character == U'\n' || character == U'\t') Engine::Append(text, character);
    }
    return text;
}

// Nothing when there are too many fields.
std::optional<TextMap> FormOf(const Request& request) {
    const std::string& text = request.method == "GET" ? request.query : request.body;
    const bool isForm = !request.contentType.starts_with("multipart/") && !text.starts_with('{');
    if (!isForm || text.size() > largestForm) return TextMap();
    if (std::ranges::count(text, '&') >= mostFields) return std::nullopt;
    TextMap form;
    for (const auto& [name, value] : Engine::ParseQuery(text)) form[name] = CleanText(value);
    return form;
}

bool LetIn(Visit& visit, const std::optional<Account>& account) {
    if (!account) return false;
    visit.school = &visit.SchoolOf(*account);
    visit.account = *account;
    return true;
}

// The app keeps what it wanted to send after a 503, and drops it after a 500.
Reply TryLater() { return Refuse(503, "unavailable", "The server cannot do this now. Please try again."); }
Reply AskForRoom(const School& school) { return Refuse(503, "disk_full", school.Text("disk full")); }

// For the log, `what` is an address with its stars: the path that was asked may hold a token.
Reply CatchErrors(std::string_view what, const School& school, const std::function<Reply()>& answer) {
    const auto log = [&](const std::exception& error) { std::cerr << what << ": " << error.what() << '\n'; };
    try {
        return answer();
    } catch (const NoSchool& error) {
        return Refuse(409, "no_content", error.what());
    } catch (const Engine::DatabaseError& error) {
        log(error);
        return error.cause == Engine::DatabaseError::DiskFull ? AskForRoom(school) : TryLater();
    } catch (const std::exception& error) {
        log(error);
        return Refuse(500, "internal_error", "The server made a mistake.");
    }
}

}  // namespace

Service::Service(Settings given, const std::vector<School>& schools, Site whole)
    : settings(std::move(given)),
      schools(schools),
      site(std::move(whole)),
      database(SoundDatabase(MadePrivate(settings.data))),
      clock(settings.clockStandsAt) {
    database.Run("PRAGMA synchronous = FULL");  // apps forget what they have sent, so replies wait for the disk
    Migrate(database, site.features);
    clock.After(1min, [this] { CopyDaily(); });
}

void Service::CopyDaily() {
    CopyDatabase(settings.data);
    clock.After(24h, [this] { CopyDaily(); });
}

// ---- Requests

Reply Service::Answer(const Request& request) {
    std::string_view path = request.path;
    TakeSchool(path);
    if (settings.takesOrders && path == "/misbehave") {
        Misbehave(ReadFault(FormOf(request).value_or(TextMap())));
        return {.body = "{}"};
    }
    const std::scoped_lock lock(mutex);
    return faults.Spoil(path, [&] { return Serve(request); });
}

Reply Service::Finish(const Request& request, const Reply& begun, const Deadline& deadline) {
    Reply reply = CatchErrors(begun.pool, schools.front(), [&] {
        if (deadline.HasPassed()) return TryLater();
        const Handler continuation = begun.slowWork(deadline);
        const std::scoped_lock lock(mutex);
        return Serve(request, continuation);
    });
    reply.ending = begun.ending;
    reply.delay = begun.delay;
    return reply;
}

// Of a user who has logged in the school is known; others ask the one in the address, as in "/pl/v3/init".
const School& Service::TakeSchool(std::string_view& path) const {
    const auto isAsked = [&](const School& school) { return path.starts_with("/" + school.language + "/"); };
    const auto found = std::ranges::find_if(schools, isAsked);
    if (found == schools.end()) return schools.front();
    path.remove_prefix(found->language.size() + 1);
    return *found;
}

// Of several addresses that fit, the one with the fewest stars is meant.
Service::Route Service::FindRoute(std::string_view method, std::string_view path) const {
    Route best;
    for (const Feature& feature : site.features)
        for (const Address& address : feature.addresses) {
            if (address.method != method) continue;
            auto names = Match(address.path, path);
            if (names && (!best.address || names->size() < best.names.size()))
                best = {&feature, &address, std::move(*names)};
        }
    return best;
}

Reply Service::Serve(const Request& request, const Handler& continuation) {
    std::string_view path = request.path;
    Visit visit(*this, request, TakeSchool(path));
    Route route = FindRoute(request.method, path);
    const bool isForWebSockets = request.method == "SOCKET";  // which anybody can write into a request
    if (!route.address || isForWebSockets)
        return FindRoute("GET", path).address || FindRoute("POST", path).address
                   ? Refuse(405, "method_not_allowed", "This address takes another method.")
                   : Refuse(404, "not_found", "There is nothing at " + request.path + ".");
    auto form = FormOf(request);
    if (!form) return Refuse(413, "too_many_fields", "This form has too many fields.");
    visit.form = std::move(*form);
    visit.names = std::move(route.names);

    const Handler handler = continuation ? continuation : route.address->answer;
    Reply reply = Run(visit, route.address->path, [&](Visit&) { return Admit(visit, route.address->who, handler); });
    reply.pool = route.feature->name;
    if (!reply.node) return reply;
    if (!visit.sentAhead.empty()) (*reply.node)["_pre_fetched_data_"] = std::move(visit.sentAhead);
    reply.body = Engine::ToText(*std::exchange(reply.node, std::nullopt));
    return reply;
}

Reply Service::Admit(Visit& visit, For who, const Handler& handler) {
    constexpr std::string_view bearer = "Bearer ";
    const std::string& shown = visit.request.authorization;
    if (who == For::App && !IsClient(shown)) return Refuse(401, "invalid_client", "This app is not known here.");
    if ((who == For::User || who == For::Parent) &&
        !(shown.starts_with(bearer) && LetIn(visit, site.findBearer(visit, shown.substr(bearer.size())))))
        return Refuse(401, "invalid_token", "The access token has expired or is unknown.");
    if (who == For::Parent && !visit.account.isParent) return Refuse(403, "for_parents", "This is for parents only.");
    return handler(visit);
}

bool Service::IsClient(const std::string& authorization) const {
    return std::ranges::any_of(settings.clients, [&](const auto& client) {
        return authorization == "Basic " + Engine::ToBase64(client.first + ":" + client.second);
    });
}

Reply Service::Run(Visit& visit, std::string_view what, const Handler& handler) {
    return CatchErrors(what, *visit.school, [&] {
        Reply reply;
        const auto steps = [&] {
            visit.onCommit.clear();
            visit.sentAhead.clear();
            reply = handler(visit);
            if (reply.status >= 400) throw RollBack();
        };
        try {
            database.Transact(steps);
        } catch (const RollBack&) {
            return reply;
        }
        for (const auto& call : visit.onCommit) call();
        return reply;
    });
}

// ---- Websockets and timed calls

std::string Service::Hear(const Request& opening, int account, const std::string& text) {
    Json message = Engine::ParseJson(text);
    if (!message.is_object()) return {};
    const bool isAnonymous = account == anonymousSocket;
    const Request request{.method = "SOCKET",
                          .path = isAnonymous ? opening.path : Engine::ValueAt<std::string>(message, "node_id"),
                          .address = opening.address};
    Route route = FindRoute(request.method, request.path);
    if (!route.address) return {};

    const std::scoped_lock lock(mutex);
    Visit visit(*this, request, schools.front());
    visit.names = std::move(route.names);
    visit.message = std::move(message);
    const Reply reply = Run(visit, route.address->path, [&](Visit&) {
        return isAnonymous || LetIn(visit, site.findAccount(visit, account)) ? route.address->answer(visit) : Reply();
    });
    return reply.node ? Engine::ToText(Envelope(*reply.node)) : "";
}

void Service::SocketHasClosed(const Request& opening, int account) {
    if (account == anonymousSocket) return;
    Call(opening.address, schools.front(), account, [](Visit& visit) { visit.Announce(SocketClosed()); });
}

// Also for an account that is no more, since others may wait for what it has planned.
void Service::Call(const std::string& address, const School& school, int account,
                   const std::function<void(Visit&)>& call) {
    const Request request{.method = "CALL", .address = address};
    const std::scoped_lock lock(mutex);
    Visit visit(*this, request, school);
    Run(visit, "a timed call or a closed socket", [&](Visit&) {
        LetIn(visit, site.findAccount(visit, account));
        call(visit);
        return Reply();
    });
}

void Service::SendPushesTo(PushSink* sink) {
    const std::scoped_lock lock(mutex);
    pushSink = sink;
}

void Service::Push(int account, const Json& message) {
    const std::scoped_lock lock(mutex);
    PushInTurn({&account, 1}, message);
}

void Service::PushInTurn(std::span<const int> accounts, const Json& message) {
    if (pushSink) pushSink->Push(accounts, Engine::ToText(Envelope(message)));
}

void Service::Misbehave(Fault fault) {
    const std::scoped_lock lock(mutex);
    faults.Add(std::move(fault));
}

}  // namespace Backend
