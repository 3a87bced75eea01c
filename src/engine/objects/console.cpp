#include "engine/objects/console.h"

#include <iostream>

namespace Engine {

void Console::Write(const ConsoleLine& line) {
    std::ostream& out = line.kind == ConsoleKind::Plain ? std::cout : std::cerr;
    out << line.origin << (line.origin.empty() ? "" : ": ") << line.text << '\n';
    written(line);
}

}  // namespace Engine
