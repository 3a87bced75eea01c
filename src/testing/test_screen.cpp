#include "testing/test_screen.h"

#include "engine/window/surface.h"

#include <cstdlib>

namespace Kelmo {

Engine::Renderer& TestScreen() {
    struct Screen {
        Engine::Surface surface{"Tests", {16, 16}};
        Engine::Renderer renderer;
    };
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    static Screen& screen = *new Screen;  // never closed, as drivers leave memory behind when they are unloaded
    screen.surface.Use();
    return screen.renderer;
}

}  // namespace Kelmo
