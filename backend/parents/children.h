// What parents change of their children: their names, grades and logins. Each change takes the parent's password.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply GiveChildALogin(Visit&);  // in the app

// On the page that the visit's key opens: of the child that it is about, or a new child of that parent.
Reply ChangeChildOnPage(Visit&);

}  // namespace Backend
