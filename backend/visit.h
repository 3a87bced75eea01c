// One request and what is known about who asks.
#pragma once

#include "backend/catalogue.h"
#include "backend/message.h"
#include "backend/settings.h"
#include "backend/store.h"

namespace Backend {

struct Visit {
    const Settings& settings;
    const std::vector<School>& schools;
    Store& store;
    const Request& request;
    const School* school;            // of the child, or else of the address that was asked
    Account account;                 // empty where anybody may ask
    std::vector<std::string> names;  // what stands in the path where the route has a star
    TextMap form;

    std::string Name() const;  // all of them: "sums/tafels/2"
    const School& SchoolOf(const Account&) const;

    // Addresses of "things/cat", and of what the school's voice or another one says.
    std::string Picture(const std::string& name) const;
    std::string Speech(std::string text, const std::string& voice = "") const;
};

Reply Give(const Json&);
Reply Refuse(int status, const std::string& type, const std::string& message);

}  // namespace Backend
