// The lists of the debug window come from the app's server, without a login.
#pragma once

#include "core/object_graph.h"
#include "engine/http/http.h"
#include "engine/time/routine.h"

namespace Kelmo::Debug {

// Gives `body` no value when the request fails.
Routine FetchList(ObjectGraph&, std::string path, TextMap query, std::optional<std::string>& body);

}  // namespace Kelmo::Debug
