// Where the promises about data are written down, and the end of a family's data.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Privacy(Visit&);
Reply DeleteFamily(Visit&);  // at once, if "current_password" is the parent's

}  // namespace Backend
