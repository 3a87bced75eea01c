// The ways in: the login page, and the tokens that the app asks for.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature LoginFeature();

// For requests of the login page.
Reply GiveCode(Visit&, const Account&);  // which the page hands to the app
Account GuestOfDevice(Visit&);           // a new one when it has none

// Event: who has logged in on a device is being listed, parents too, the latest first. Features add who belongs there.
struct DeviceAsked {
    std::vector<Account>& accounts;
};

}  // namespace Backend
