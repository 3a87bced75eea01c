// The app as a whole: programs that are started, measured and ended again.
#include "bench/compare.h"
#include "testing/local_backend.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <string>
#include <thread>

namespace {

using namespace std::chrono_literals;

class Program {
public:
    explicit Program(const char* path, const char* server = nullptr) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        process = fork();
        if (process == 0) {
            dup2(ends[1], STDOUT_FILENO);
            close(ends[0]);
            setenv("XDG_DATA_HOME", "/tmp/kelmo-bench", 1);
            execl(path, path, server ? "--server" : nullptr, server, nullptr);
            _exit(1);
        }
        close(ends[1]);
        const std::unique_ptr<FILE, int (*)(FILE*)> output(fdopen(ends[0], "r"), std::fclose);
        char line[100];
        if (!std::fgets(line, sizeof line, output.get())) throw std::runtime_error("the program does not open");
    }
    ~Program() {
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }

    double Megabytes() const {
        std::ifstream file(Path("statm"));
        double all = 0, resident = 0;
        file >> all >> resident;
        return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
    }

    double ProcessorSeconds() const {
        std::ifstream file(Path("stat"));
        std::string word;
        for (int i = 0; i < 13; ++i) file >> word;
        double user = 0, system = 0;
        file >> user >> system;
        return (user + system) / static_cast<double>(sysconf(_SC_CLK_TCK));
    }

private:
    std::string Path(const char* file) const { return "/proc/" + std::to_string(process) + "/" + file; }

    pid_t process = 0;
};

// Until the first picture is on the screen.
void StartTheApp(benchmark::State& state) {
    std::vector<double> extraMegabytes;
    double bareMegabytes = 0;
    const auto start = [](const char* path, double& megabytes) {
        return SecondsOf([&] { megabytes = Program(path).Megabytes(); });
    };
    const auto bare = [&] { return start(PROGRAM_FOLDER "/bare-window", bareMegabytes); };
    const auto ours = [&] {
        double megabytes = 0;
        const double seconds = start(PROGRAM_FOLDER "/kelmo", megabytes);
        extraMegabytes.push_back(megabytes - bareMegabytes);
        return seconds;
    };
    Compare(state, ours, bare);
    state.counters["megabytes_over_bare"] = Median(extraMegabytes);
}
BENCHMARK(StartTheApp)->UseManualTime()->Iterations(9)->Unit(benchmark::kMillisecond);

void LeaveTheAppAlone(benchmark::State& state) {
    const Kelmo::LocalBackend backend;  // without the login page Kelmo waits, and moves
    const Program app(PROGRAM_FOLDER "/kelmo", backend.Address().c_str());
    std::this_thread::sleep_for(4s);
    for (auto _ : state) {
        const double before = app.ProcessorSeconds();
        std::this_thread::sleep_for(5s);
        state.counters["percent_of_a_processor"] = (app.ProcessorSeconds() - before) / 5 * 100;
    }
}
BENCHMARK(LeaveTheAppAlone)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
