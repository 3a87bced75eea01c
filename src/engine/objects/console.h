// What the program says about itself: on the terminal, and to those who listen, such as crash reports.
#pragma once

#include "engine/objects/event.h"

#include <exception>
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

// For one of many calls, such as the hooks of a frame: what it throws is written here, and the others still run.
template <class Call>
void Attempt(std::string_view origin, Call call) {
    try {
        call();
    } catch (const std::exception& error) {
        Console::Write({ConsoleKind::Error, error.what(), origin});
    }
}

}  // namespace Engine
