// The app as a whole: programs that are started, measured and ended again.
#include "bench/compare.h"
#include "testing/running_system.h"

#include <thread>

namespace Kelmo {
namespace {

using namespace std::chrono_literals;

// Until the first picture is on the screen, in windows of one size.
void StartTheApp(benchmark::State& state) {
    const Engine::TempFolder data;
    const auto start = [&](std::vector<std::string> words) {
        std::optional<Program> program;
        const double seconds = SecondsOf([&] {
            program.emplace(std::move(words), std::vector{"XDG_DATA_HOME=" + data.path});
        });
        program.reset();
        std::this_thread::sleep_for(500ms);  // until what it has started has ended, too
        return seconds;
    };
    Compare(state, [&] { return start({"kelmo", "--size", "540x960"}); }, [&] { return start({"bare-window"}); });
}
BENCHMARK(StartTheApp)->UseManualTime()->Iterations(15)->Unit(benchmark::kMillisecond);

double PercentOfAProcessor(const Program& program, double (Program::*seconds)() const = &Program::ProcessorSeconds) {
    constexpr auto watched = 5s;
    const double before = (program.*seconds)();
    std::this_thread::sleep_for(watched);
    return ((program.*seconds)() - before) / watched.count() * 100;
}

void LeaveTheLoginPageAlone(benchmark::State& state) {
    const RunningSystem system;
    std::this_thread::sleep_for(4s);
    for (auto _ : state) {
        state.counters["percent_of_a_processor"] = PercentOfAProcessor(system.app, &Program::OwnProcessorSeconds);
        state.counters["percent_with_the_page"] = PercentOfAProcessor(system.app);
    }
}
BENCHMARK(LeaveTheLoginPageAlone)->Iterations(1)->Unit(benchmark::kSecond);

struct Cost {
    double percent, megabytes;
};

Cost OfThinkingAboutAQuestion(std::vector<std::string> environment) {
    const RunningSystem system(std::move(environment));
    system.LogIn();
    system.StartMission();
    std::this_thread::sleep_for(4s);  // until the question has been read aloud
    return {PercentOfAProcessor(system.app), system.app.Megabytes()};
}

// Kelmo breathes meanwhile. EGL cannot show parts of a frame, so there the app draws all of each.
void ThinkAboutAQuestion(benchmark::State& state) {
    for (auto _ : state) {
        const Cost ours = OfThinkingAboutAQuestion({});
        const Cost whole = OfThinkingAboutAQuestion({"SDL_VIDEO_X11_FORCE_EGL=1"});
        state.counters["percent_of_a_processor"] = ours.percent;
        state.counters["percent_with_whole_frames"] = whole.percent;
        state.counters["megabytes_over_bare"] = ours.megabytes - Program({"bare-window"}).Megabytes();
    }
}
BENCHMARK(ThinkAboutAQuestion)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace Kelmo
