#include "engine/device/process.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <vector>

namespace Engine {

// Lets go of those that have ended, which are zombies until then. A thread could wait for each, but none can begin
// while the graphics driver is being loaded, and the first picture would wait, too.
static void Bury(pid_t newest) {
    static std::vector<pid_t> started;
    std::erase_if(started, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
    started.push_back(newest);
}

bool StartProcess(std::vector<std::string> words, int inherited) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    if (inherited >= 0) posix_spawn_file_actions_adddup2(&actions, inherited, 3);
    posix_spawn_file_actions_addclosefrom_np(&actions, inherited >= 0 ? 4 : 3);  // it would keep our ports in use
    pid_t process = 0;
    const int error = posix_spawnp(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error != 0) return false;
    Bury(process);
    return true;
}

}  // namespace Engine
