// Parts of a file, by which a player streams a film and seeks in it.
#pragma once

#include "backend/server/message.h"

namespace Backend {

// Cuts the body down to what a header such as "bytes=100-" asks for. One that makes no sense leaves it whole.
Reply WithinRange(Reply, const std::string& range);

}  // namespace Backend
