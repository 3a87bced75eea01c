// Tells what a hook, a routine or a callback has thrown from the errors that loggers write, which the console has as
// exceptions.
#pragma once

#include "engine/objects/console.h"

namespace Kelmo {

inline bool WasThrown(const Engine::ConsoleLine& line) {
    return line.kind == Engine::ConsoleKind::Error && !line.origin.empty();
}

}  // namespace Kelmo
