// What children see and change of themselves.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Profile(Visit&);
Reply ChangeGrade(Visit&);
void TellOfGrade(Visit&, const Account&);  // its apps, when somebody has changed it

// Event: the visit's account asks for its profile. Features add what they know.
struct ProfileAsked {
    Json& profile;
};

// Event: the visit's account has another grade. Whatever depends on it is sent ahead.
struct GradeChanged {};

}  // namespace Backend
