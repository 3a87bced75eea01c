// Questions that nobody could answer on their own screen.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

std::string_view FaultOf(const Json& question);  // in words for the log; empty when it is sound

}  // namespace Kelmo::App::Mission
