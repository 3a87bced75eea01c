// The ways in: the login page, and the tokens that the app asks for.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature LoginFeature();

// For requests of the login page.
Reply GiveCode(Visit&, const Account&);  // which the page hands to the app
Account GuestOfDevice(Visit&);           // a new one when it has none

}  // namespace Backend
