// From the finger that leaves a tab to the frame with its content, when the child has been there before.
#include "bench/compare.h"
#include "testing/child.h"

namespace Kelmo {

namespace {

void FromATabToItsContent(benchmark::State& state, const char* tab, const char* content) {
    Outside outside;
    Child sem(outside, {"nl", "sem", "raket"});
    sem.LogIn();
    const auto open = [&](const std::string& name, const std::string& shown) {
        sem.Press("footer." + name);
        const long before = sem.stage.clock.frame;
        const double work = SecondsOf([&] {
            sem.Release();
            sem.Until([&] { return sem.Sees(shown); }, 600);
        });
        const double frames = static_cast<double>(sem.stage.clock.frame - before) / sem.frameRate;
        sem.Step(60);
        return std::max(work, frames);
    };
    open(tab, content);
    for (auto _ : state) {
        open("home", "subjects");
        state.SetIterationTime(open(tab, content));
    }
}

#define TAB(name, content) \
    BENCHMARK_CAPTURE(FromATabToItsContent, name, #name, content) \
        ->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10)

TAB(friends, "friend_group");
TAB(activity, "ranking_row");
TAB(shop, "frog");
TAB(profile, "trophy_item");

}  // namespace

}  // namespace Kelmo
