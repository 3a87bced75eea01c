// Everything that this server can do.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Site WholeSite();

}  // namespace Backend
