// Frames of the real app, drawn in software. To be made before the app, and to outlive it.
#pragma once

#include "bench/compare.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"
#include "testing/real_app.h"

#include <GLES3/gl3.h>

namespace Kelmo {

class SoftwareFrames {
public:
    explicit SoftwareFrames(Vec2 pixels) : pixels(pixels), surface(Offscreen(pixels)) {}

    void Measure(benchmark::State& state, RealApp& app, const std::function<void()>& beforeEach = [] {}) {
        app.frameRate = 60;
        app.stage.screen.pixels = pixels;
        app.stage.draw = [this](Stage& stage) {
            painter.Begin(stage.screen);
            stage.Draw(painter);
            renderer.Draw(painter, stage.screen.pixels);
        };
        app.Step(120);  // until all pictures have their pixels
        for (auto _ : state)
            state.SetIterationTime(SecondsOf([&] {
                beforeEach();
                app.Step();
                surface->Show();
                glFinish();
            }));
    }

private:
    static std::unique_ptr<Surface> Offscreen(Vec2 pixels) {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        auto surface = std::make_unique<Surface>("Benchmark", pixels);
        unsetenv("SDL_VIDEODRIVER");
        return surface;
    }

    const Vec2 pixels;
    const std::unique_ptr<Surface> surface;
    Renderer renderer;
    Painter painter;
};

}  // namespace Kelmo
