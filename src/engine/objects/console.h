// What the program says about itself: on the terminal, and to those who listen, such as crash reports.
#pragma once

#include "engine/objects/event.h"

#include <string_view>

namespace Engine {

enum class ConsoleKind { Plain, Warning, Error, Exception };

struct ConsoleLine {
    ConsoleKind kind;
    std::string_view text;
    std::string_view origin = {};  // where an exception comes from, as far as known
};

class Console {
public:
    static void Write(const ConsoleLine&);
    static inline Event<const ConsoleLine&> written;
};

}  // namespace Engine
