// Starts another program, without a shell that could take parts of the words for commands.
#pragma once

#include <string>
#include <vector>

namespace Engine {

// The program is looked for as a shell would. It inherits the file of that number, if any, as number 3, and no other.
// Returns whether it could be started.
bool StartProcess(std::vector<std::string> words, int inherited = -1);

// Programs that have ended would stay in the system's list until somebody waits for them. From now on they leave it by
// themselves, and nobody can wait for them.
void LetEndedProcessesGo();

}  // namespace Engine
