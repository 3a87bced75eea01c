#include "engine/objects/console.h"

#include <cstdio>

namespace Engine {

void Console::Write(const ConsoleLine& line) {
    FILE* const out = line.kind == ConsoleKind::Plain ? stdout : stderr;
    std::fprintf(out, "%.*s\n", static_cast<int>(line.text.size()), line.text.data());
    written(line);
}

}  // namespace Engine
