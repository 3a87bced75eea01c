#include "core/behaviour_v2.h"
#include "core/modelizer.h"

#include <benchmark/benchmark.h>

namespace Kelmo {
namespace {

struct AtOnce : IBusDelegate {
    void DelayedPublish(std::string, Payload) override {}
    void DelayedRegister(const Ref<Object>&) override {}
};

class Player : public Object {
    DESCRIBED
};
DESCRIBE(Player, singleton())

class JuniorPlayer : public Player {
    DESCRIBED
};
DESCRIBE(JuniorPlayer, extends<Player>())

class Scoreboard : public Object {
    DESCRIBED
public:
    void OnPlayer(const Ref<Player>& player) { benchmark::DoNotOptimize(player.Get()); }

private:
    Ref<Player> player, other;
    Laizy<Player> later;
};
DESCRIBE(Scoreboard, inject<&T::player, &T::other, &T::later>(), on<&T::OnPlayer>("cmd://player/scored"))

// To ten subscribers; the payload is of a class derived from the one that they take.
void PublishAnObject(benchmark::State& state) {
    AtOnce delegate;
    const Ref<Bus> bus = Make<Bus>(delegate);
    std::vector<Ref<Scoreboard>> boards(10);
    for (Ref<Scoreboard>& board : boards) {
        board = Make<Scoreboard>();
        bus->Register(*board);
    }
    const Ref<JuniorPlayer> player = Make<JuniorPlayer>();
    for (auto _ : state) bus->Publish("cmd://player/scored", player);
}
BENCHMARK(PublishAnObject);

// Three fields.
void Inject(benchmark::State& state) {
    ObjectGraph graph;
    const Ref<Scoreboard> board = Make<Scoreboard>();
    for (auto _ : state) graph.Resolve(*board);
}
BENCHMARK(Inject);

// Below the level that is written.
void LogForNobody(benchmark::State& state) {
    SmartLogger& logger = SmartLogger::GetLogger("Bench");
    int frame = 0;
    for (auto _ : state) logger.Debug("frame {0} of {1}", ++frame, "the menu");
}
BENCHMARK(LogForNobody);

}  // namespace
}  // namespace Kelmo
