// Which environment a developer has chosen. Only the debug tools go by it.
#pragma once

#include "core/platform/platform.h"

namespace Kelmo::Debug {

inline constexpr const char* kIsDebugStagingKey = "isDebugStaging";

bool IsDebugStaging(const Preferences&);

// Forgets all preferences and accounts, and remembers the choice. No scene may have the database open.
void WipeAndSetStaging(const Platform&, bool isStaging);

}  // namespace Kelmo::Debug
