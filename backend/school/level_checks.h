// What forms.json cannot say of a level: that its passages can be shown, and that its parts belong together.
#pragma once

#include "backend/school/forms.h"

namespace Backend {

// Throws std::runtime_error with the first fault, as Forms::Check does.
void CheckLevel(const Json& level, const Forms&);

}  // namespace Backend
