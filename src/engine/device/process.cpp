#include "engine/device/process.h"

#include <spawn.h>
#include <unistd.h>

#include <csignal>

namespace Engine {

void LetEndedProcessesGo() {
    struct sigaction usual{};
    usual.sa_handler = SIG_DFL;
    usual.sa_flags = SA_NOCLDWAIT;
    sigaction(SIGCHLD, &usual, nullptr);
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
    return error == 0;
}

}  // namespace Engine
