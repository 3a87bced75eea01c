#include "engine/objects/console.h"

#include <iostream>

namespace Engine {

void Console::Write(const ConsoleLine& line) {
    std::ostream& out = line.kind == ConsoleKind::Plain ? std::cout : std::cerr;
    if (line.text.find(line.origin) == line.text.npos) out << line.origin << ": ";  // log lines have it already
    out << line.text << '\n';
    written(line);
}

}  // namespace Engine
