// A small window without a screen, for what is measured together with its drawing.
#pragma once

#include "bench/compare.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"
#include "testing/test_app.h"

#include <GLES3/gl3.h>

namespace Kelmo {

inline constexpr Vec2 smallWindow{540, 960};

inline Surface OffscreenWindow(Vec2 pixels = smallWindow) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Surface surface("Benchmark", pixels);
    unsetenv("SDL_VIDEODRIVER");
    return surface;
}

struct Display {
    template <class Draw>
    double SecondsToShow(Draw draw) {
        return SecondsOf([&] {
            draw();
            surface.Show();
            glFinish();
        });
    }
    double SecondsOfFrame(TestApp& app) {  // a step, and the drawing of what that has changed
        return SecondsToShow([&] {
            app.Step();
            painter.Begin(app.stage.screen);
            app.stage.Draw(painter);
            renderer.Draw(painter, window);
        });
    }
    void DrawWhole(Stage& stage) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
        renderer.Forget();
        renderer.Draw(painter, window);
    }

    const Vec2 window = smallWindow;
    const Surface surface = OffscreenWindow(window);
    Renderer renderer;
    Painter painter;
};

}  // namespace Kelmo
