// Wipes what the app keeps on the device.
#pragma once

#include "core/platform/platform.h"

namespace Kelmo {

void DeletePreferences(const Platform&);

// The accounts and unsent answers of both environments. A scene that has them open has to be loaded anew.
void DeleteUserDatabases(const Device&);

}  // namespace Kelmo
