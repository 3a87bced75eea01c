// tests [word ...]: runs the tests whose folder, file or name contains one of the words, or all of them.
//
// Each test has a process of its own, so that a crash or a hang fails only itself. Two more run at once than there are
// cores, or as many as TEST_JOBS says: some always wait, for another program or the disk. What a test prints is shown
// when it fails. A single test runs in this process, where a debugger sees it.
#include "backend/server/secrets.h"
#include "testing/local_backend.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;

constexpr unsigned mostSecondsForATest = __has_feature(address_sanitizer) ? 3600 : 600;  // all is slower there

std::vector<std::string> NamesWith(std::span<char*> words) {
    std::vector<std::string> names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            const testing::TestInfo& test = *suite.GetTestInfo(t);
            const std::string name = std::string(suite.name()) + "." + test.name();
            const std::string place = std::string(test.file()).substr(sizeof(SOURCE_FOLDER)) + " " + name;
            const auto isIn = [&](const char* word) { return place.find(word) != std::string::npos; };
            if (words.empty() || std::ranges::any_of(words, isIn)) names.push_back(name);
        }
    }
    return names;
}

// They are named from the server and the engine up to the whole app, and then those with parameters. The later, the
// longer they take, and who starts a long one last waits for it alone.
void PutLongestFirst(std::vector<std::string>& names) { std::ranges::reverse(names); }

int RunHere(const std::string& name) {
    testing::GTEST_FLAG(filter) = name;
    return RUN_ALL_TESTS();
}

// Taking apart what all tests share takes as long as a quick test, so that is left to the system.
[[noreturn]] void EndWith(int result) {
    std::cout.flush();
    std::fflush(nullptr);
    if (__has_feature(address_sanitizer)) std::exit(result);  // looks for what was lost
    std::_Exit(result);
}

// Each process begins with what this one has read and opened: the schools, the lists of files and classes, and the window
// out of sight in which tests draw. A process does not inherit threads, so its driver and the driver's cache go without.
void ShareWhatTakesLong() {
    Kelmo::SchoolsOfTests();
    setenv("LP_NUM_THREADS", "0", true);
    setenv("MESA_SHADER_CACHE_DISABLE", "true", true);
    Kelmo::TestApp app;
    app.OpenText("first:\n    Picture");
    app.Picture();
}

class Runner {
public:
    int RunAll(const std::vector<std::string>& names, std::size_t jobs) {  // returns how many have failed
        ShareWhatTakesLong();
        for (const std::string& name : names) {
            if (running.size() == jobs) AwaitOne();
            Start(name);
        }
        while (!running.empty()) AwaitOne();
        for (const std::string& name : failed) std::printf("FAILED %s\n", name.c_str());
        return static_cast<int>(failed.size());
    }

private:
    struct Run {
        std::string name;
        std::shared_ptr<FILE> output{std::tmpfile(), std::fclose};
        Clock::time_point start = Clock::now();
    };

    void Start(const std::string& name) {
        const Run run{name};
        std::fflush(stdout);
        const pid_t process = fork();
        if (process < 0) throw std::runtime_error("no process for " + name);
        if (process == 0) {
            for (const int stream : {STDOUT_FILENO, STDERR_FILENO}) dup2(fileno(run.output.get()), stream);
            std::setvbuf(stdout, nullptr, _IOLBF, 0);
            alarm(mostSecondsForATest);
            EndWith(RunHere(name));
        }
        running.emplace(process, run);
    }

    void AwaitOne() {
        int status = 0;
        const Run run = running.extract(wait(&status)).mapped();
        const double seconds = std::chrono::duration<double>(Clock::now() - run.start).count();
        std::printf("%s %s (%.1f s)\n", status == 0 ? "ok    " : "FAILED", run.name.c_str(), seconds);
        if (status == 0) return;
        failed.push_back(run.name);
        std::rewind(run.output.get());
        for (int letter; (letter = std::fgetc(run.output.get())) != EOF;) std::putchar(letter);
        if (WIFSIGNALED(status)) std::printf("Ended by a signal: %s\n", strsignal(WTERMSIG(status)));
    }

    std::map<pid_t, Run> running;
    std::vector<std::string> failed;
};

std::size_t Jobs() {
    const char* const wanted = std::getenv("TEST_JOBS");
    return std::max(1, wanted ? std::atoi(wanted) : static_cast<int>(std::thread::hardware_concurrency()) + 2);
}

}  // namespace

#if __has_feature(address_sanitizer)
// Graphics drivers stay loaded: what they keep for their next window would count as lost without them.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    std::filesystem::current_path(SOURCE_FOLDER);  // from wherever they are started
    setenv("TZ", "UTC", true);                     // and wherever on earth
    setenv("LC_ALL", "C.UTF-8", true);             // in whatever language
    Backend::hashRounds = 16;                      // most tests log in, and nobody steals their passwords
    std::vector<std::string> names = NamesWith({arguments + 1, arguments + count});
    PutLongestFirst(names);
    const int failed = names.size() == 1 ? RunHere(names[0]) : Runner().RunAll(names, Jobs());
    std::printf("%d passed, %d failed\n", static_cast<int>(names.size()) - failed, failed);
    return names.empty() || failed > 0 ? 1 : 0;
}
