// One request, websocket message or timed call: who asks, and all that a feature can do about it.
//
// Visits take turns. Each is one transaction: when it throws or refuses, the database stays as it was, and nothing that
// it has pushed or planned happens.
#pragma once

#include "backend/school/catalogue.h"
#include "backend/server/account.h"
#include "backend/server/clock.h"
#include "backend/server/message.h"
#include "backend/server/settings.h"
#include "engine/database/database.h"

#include <any>
#include <typeindex>

namespace Backend {

using Engine::Database;
using Row = Database::Row;

class Service;

struct Visit {
    Visit(Service&, const Request&, const School&);

    const Settings& settings;
    const std::vector<School>& schools;
    Database& database;
    const Clock& clock;
    const Request& request;
    const School* school;            // of the user, or else of the address that was asked
    Account account;                 // empty where anybody may ask
    std::vector<std::string> names;  // what stands in the path where the address has a star
    TextMap form;                    // of a GET, its query
    Json message;                    // from a websocket: {"action", "node_id", "msg"}

    std::string Name() const;                            // all the names: "sums/tafels/2"
    const School& SchoolOf(const Account&) const;        // throws NoSchool
    std::string Picture(const std::string& name) const;  // the address of "things/cat"
    std::string VersionOf(const std::string& picture) const;  // "?1767100000", when its file was written
    std::string Portrait(const std::string& avatar) const { return Picture(school->PictureOfAvatar(avatar)); }
    const Json& ForAge(const Json& value) const { return school->ForAge(value, account.grade); }

    // Travels with the reply, so that the app need not ask.
    void SendAhead(const std::string& href, Json node);
    void PushWhatIsSentAhead();  // so far, to the account's other apps

    void Push(int account, Json message);               // to all websockets that the account has open
    void PushToAll(std::vector<int> accounts, Json message);          // which is serialised once
    bool CanReach(int account) const;                                 // by a push
    void PushAhead(int account, const std::string& href, Json node);  // brings a node up to date in its apps
    void After(Duration, std::function<void(Visit&)>);  // a new visit of this account; forgotten at a restart
    void OnCommit(std::function<void()>);

    // Tells the features that listen for this type.
    template <class Event>
    void Announce(const Event& event) {
        Announce(typeid(Event), &event);
    }

    // The one object of this type, for what need not outlive the server. No rollback reaches it.
    template <class State>
    State& Memory() {
        std::any& kept = MemoryOf(typeid(State));
        return kept.has_value() ? std::any_cast<State&>(kept) : kept.emplace<State>();
    }

private:
    friend class Service;
    void Announce(std::type_index, const void* event);
    std::any& MemoryOf(std::type_index);

    Service& service;
    Json sentAhead = Json::array();
    std::vector<std::function<void()>> onCommit;
};

// The content of an account's language has been taken away.
struct NoSchool : std::runtime_error {
    using runtime_error::runtime_error;
};

// Event: a websocket of the visit's account has closed.
struct SocketClosed {};

// Runs `work(deadline)` while others are served, so it must not touch the visit. `then(visit, result)` makes the
// reply, in a new visit and transaction for the same request. Work that cannot begin in time is answered with 503.
template <class Work, class Then>
Reply Slowly(Work work, Then then) {
    return {.slowWork = [work = std::move(work), then = std::move(then)](const Deadline& deadline) -> Handler {
        return [then, result = work(deadline)](Visit& visit) { return then(visit, result); };
    }};
}

}  // namespace Backend
