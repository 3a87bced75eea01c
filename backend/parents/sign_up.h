// How a family comes to be: a guest leaves an address, or a parent opens an account. No mail is sent.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// Anybody can name a guest's id, so this gives no right to the guest.
Reply LeaveAddress(Visit&);

Reply SignUpOnPage(Visit&);  // the guest of this device becomes the child, with all that it has earned
Reply SignUpInApp(Visit&);   // with a new child

}  // namespace Backend
