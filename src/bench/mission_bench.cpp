// What a child feels of a mission, with the files of the next question there. In the app each frame adds up to 17 ms.
#include "bench/compare.h"
#include "core/signals/mission_signals.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"
#include "testing/mission_app.h"

#include <GLES3/gl3.h>

namespace Kelmo {
namespace {

struct Mission : MissionApp {
    Mission() {
        Play("sums/tellen/1");
        Until([this] { return bool(Question()); }, 60);
    }

    // Wrong ones never end a mission.
    double Answer() {
        Step(60);
        const Json answers = Question()->missionQuestionModel->data["answers"];
        const auto wrong = std::ranges::find_if(answers, [](const Json& answer) { return !answer["is_correct"]; });
        return SecondsOf([&] { TapText((*wrong)["answer"].get<std::string>()); });
    }

    // Once the child has seen what was right. A screen that has to be made first appears in the second frame.
    double Next() {
        Until([this] { return !Question(); }, 300);
        Step(30);
        return SecondsOf([&] {
            bus->Publish(MissionSignals::cmd_did_you_know_next);
            Step(2);
        });
    }
};

void FromAnswerToFeedback(benchmark::State& state) {
    Mission mission;
    for (auto _ : state) {
        state.SetIterationTime(mission.Answer());
        mission.Next();
    }
}
BENCHMARK(FromAnswerToFeedback)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(50);

void FromNextToTheNextQuestion(benchmark::State& state) {
    Mission mission;
    for (auto _ : state) {
        mission.Answer();
        state.SetIterationTime(mission.Next());
    }
}
BENCHMARK(FromNextToTheNextQuestion)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(50);

void FromTileToFirstQuestion(benchmark::State& state) {
    MissionApp app;
    for (auto _ : state) {
        state.SetIterationTime(SecondsOf([&] {
            app.Play("sums/tafels/1");
            app.Until([&] { return bool(app.Question()); }, 60);
        }));
        app.bus->Publish(MissionSignals::cmd_mission_aborted);
        app.Step(60);
    }
}
BENCHMARK(FromTileToFirstQuestion)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(20);

// While the rewards come in, drawn in software in a small window.
void FrameOfTheEndScreen(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Engine::Surface surface("Benchmark", {800, 600});
    unsetenv("SDL_VIDEODRIVER");
    Engine::Renderer renderer;
    Engine::Painter painter;
    MissionApp app;
    app.stage.screen.reference = TestApp::phone;
    app.stage.screen.pixels = {800, 600};
    app.Play("sums/tafels/1");
    while (!app.Sees("mission_end_screen")) {
        if (app.Question()) app.Question()->context->AnswerAndNext(true);
        app.bus->Publish(MissionSignals::cmd_did_you_know_next);
        app.Step();
    }
    app.stage.draw = [&](Stage& stage) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
        renderer.Draw(painter, stage.screen.pixels);
    };
    for (auto _ : state)
        state.SetIterationTime(SecondsOf([&] {
            app.Step();
            surface.Show();
            glFinish();
        }));
}
BENCHMARK(FrameOfTheEndScreen)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(600);

}  // namespace
}  // namespace Kelmo
