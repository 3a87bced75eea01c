// What a folder adds to the server: its tables, its addresses, and what it wants to hear of other features.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

enum class For { Anybody, App, User, Parent };  // the app shows its client id and secret, the others a token

struct Address {
    // With the method "SOCKET", the path is the "node_id" of a websocket's message, and a reply goes to that socket.
    std::string_view method, path;  // a star stands for one name
    For who;
    Reply (*answer)(Visit&);
};

// Is called, within the same transaction, when a visit announces an event of the type that it takes.
struct Listener {
    template <class Event>
    Listener(void (*function)(Visit&, const Event&))
        : event(typeid(Event)),
          hear([function](Visit& visit, const void* given) { function(visit, *static_cast<const Event*>(given)); }) {}

    std::type_index event;
    std::function<void(Visit&, const void*)> hear;
};

// One SQL statement, or a function for what SQL cannot do.
using DatabaseStep = std::variant<std::string_view, void (*)(Database&)>;

struct Feature {
    std::string_view name;
    std::vector<DatabaseStep> steps;  // a database remembers how many it has had: add at the end, change none
    std::vector<Address> addresses;
    std::vector<Listener> listeners;
};

struct Site {
    std::vector<Feature> features;
    std::optional<Account> (*findAccount)(Visit&, int id);
    std::optional<Account> (*findBearer)(Visit&, const std::string& accessToken);
};

// Takes the steps that the database has not had, all or none. Throws when a newer version has written it.
void Migrate(Database&, const std::vector<Feature>&);

}  // namespace Backend
