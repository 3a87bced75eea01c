// What an app is told first: when it starts, and when it opens its websocket.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Init(Visit&);
Reply OpenSocket(Visit&);
Reply Pong(Visit&);

}  // namespace Backend
