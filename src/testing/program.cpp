#include "testing/program.h"

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

namespace Kelmo {

static std::filesystem::path FolderOf(pid_t process) { return "/proc/" + std::to_string(process); }

[[noreturn]] static void Become(std::vector<std::string>& words, std::vector<std::string>& environment) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // also a test that crashes leaves nothing running
    for (std::string& entry : environment) putenv(entry.data());
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    execv((PROGRAM_FOLDER "/" + words[0]).c_str(), arguments.data());
    _exit(1);
}

Program::Program(std::vector<std::string> words, std::vector<std::string> environment) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipes left");
    process = fork();
    if (process == 0) {
        dup2(ends[1], STDOUT_FILENO);
        Become(words, environment);
    }
    close(ends[1]);
    output = {fdopen(ends[0], "r"), std::fclose};
    for (int letter; (letter = std::fgetc(output.get())) != '\n'; firstLine += static_cast<char>(letter))
        if (letter == EOF) throw std::runtime_error(words[0] + " does not start");
}

Program::~Program() {
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
}

std::vector<pid_t> Program::Processes() const {
    std::vector<pid_t> all{process};
    for (std::size_t i = 0; i < all.size(); ++i) {
        std::error_code hasEnded;
        for (const auto& thread : std::filesystem::directory_iterator(FolderOf(all[i]) / "task", hasEnded)) {
            std::ifstream children(thread.path() / "children");
            for (pid_t child; children >> child;) all.push_back(child);
        }
    }
    return all;
}

double Program::Megabytes() const {
    double kibibytes = 0;
    for (const pid_t one : Processes()) {
        std::ifstream file(FolderOf(one) / "smaps_rollup");
        for (std::string word; file >> word;)
            if (double size = 0; word == "Pss:" && file >> size) kibibytes += size;
    }
    return kibibytes * 1024 / 1e6;
}

static double ProcessorSecondsOf(pid_t process) {
    timespec time{};
    if (clockid_t clock = 0; clock_getcpuclockid(process, &clock) == 0) clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

double Program::ProcessorSeconds() const {
    double seconds = 0;
    for (const pid_t one : Processes()) seconds += ProcessorSecondsOf(one);
    return seconds;
}

double Program::OwnProcessorSeconds() const { return ProcessorSecondsOf(process); }

}  // namespace Kelmo
