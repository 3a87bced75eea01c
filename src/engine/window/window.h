// The app's window and its main loop: what the platform reports goes to the stage, what the stage draws goes on
// the screen.
#pragma once

#include "engine/drawing/renderer.h"
#include "engine/window/input.h"
#include "engine/window/surface.h"

namespace Engine {

class Window {
public:
    Window(Stage&, Surface);
    ~Window();

    void Run();  // until the user closes it
    void Resize(Vec2 size) { surface.Resize(size); }
    unsigned long X11Window() const { return surface.X11Window(); }
    const Renderer& Graphics() const { return renderer; }

    std::function<void(float seconds)> beforeFrame = [](float) {};
    std::function<void(float seconds)> whileResting = [](float) {};  // may use the time that a frame has left
    std::function<void()> whenShown = [] {};                         // the first picture is on the screen, complete

private:
    using Time = std::chrono::steady_clock::time_point;

    void Handle(const SDL_Event&);
    void PauseApp(bool on);
    void HandleEvents();
    void Draw();
    void Show();
    void Rest(Time frameBegan);

    Stage& stage;
    const Surface surface;
    Input input;
    Renderer renderer;
    Painter painter;
    Vec2 shownPixels;      // size of the window when a whole frame was shown for the last time
    int stillFrames = 0;  // that looked like the one before them
    bool isShown = false;
    bool isOpen = true;
};

}  // namespace Engine
