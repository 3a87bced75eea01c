#include "engine/window/window.h"
#include "engine/scene/movement.h"
#include "engine/scene/wake_lock.h"
#include "engine/sound/speaker.h"

#include <SDL.h>

namespace Engine {

using Steady = std::chrono::steady_clock;
using Span = std::chrono::duration<float>;

Window::Window(Stage& stage, Surface opened) : stage(stage), surface(std::move(opened)), input(stage) {
    // A graphics processor draws a whole frame with ease, and shows it without tearing.
    renderer.drawsOnlyChanges = renderer.IsSoftware() && surface.CanShowParts();
    stage.draw = [this](Stage&) { Draw(); };
    stage.workers.WhenDone([] {
        SDL_Event wake{.type = SDL_USEREVENT};
        SDL_PushEvent(&wake);
    });
}

Window::~Window() {
    stage.draw = nullptr;
    stage.workers.WhenDone(nullptr);
}

void Window::Run() {
    constexpr float longest = 0.1f;  // after a pause of the whole program nothing shall jump
    for (Time last = Steady::now(); isOpen;) {
        const Time now = Steady::now();
        const float seconds = std::min(Span(now - last).count(), longest);
        last = now;
        HandleEvents();
        stage.Shared<WakeLock>().IsHeld() ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        stage.screen.pixels = surface.Pixels();
        Attempt("a frame", [&] {
            beforeFrame(seconds);
            stage.Step(seconds);
        });
        Rest(now);
    }
}

static bool TakeEvent(SDL_Event& event, SDL_eventaction how) {
    return SDL_PeepEvents(&event, 1, how, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1;
}

// A touch after a key waits for the next frame: what was typed belongs to the field that had the focus then.
void Window::HandleEvents() {
    SDL_PumpEvents();
    for (SDL_Event event; TakeEvent(event, SDL_PEEKEVENT);) {
        const bool isTouch = event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN;
        if (isTouch && stage.keyboard.HasNews()) break;
        TakeEvent(event, SDL_GETEVENT);
        Handle(event);
    }
    input.ShowKeyboard();
}

void Window::Handle(const SDL_Event& event) {
    if (event.type != SDL_USEREVENT) stillFrames = 0;
    switch (event.type) {
        case SDL_QUIT: isOpen = false; return;
        case SDL_APP_WILLENTERBACKGROUND: PauseApp(true); return;
        case SDL_APP_DIDENTERFOREGROUND: PauseApp(false); return;
        case SDL_WINDOWEVENT: break;
        default: input.Handle(event, surface.PixelsPerPoint()); return;
    }
    switch (event.window.event) {
        case SDL_WINDOWEVENT_EXPOSED: renderer.Forget(); return;
        case SDL_WINDOWEVENT_MINIMIZED: PauseApp(true); return;
        case SDL_WINDOWEVENT_RESTORED: PauseApp(false); return;
    }
}

void Window::PauseApp(bool on) {
    stage.PauseApp(on);
    stage.Shared<Speaker>().Mute(on);
}

static float ShareOf(std::span<const Rect> parts, Vec2 whole) {
    float area = 0;
    for (const Rect& part : parts) area += part.Size().x * part.Size().y;
    return area / (whole.x * whole.y);
}

void Window::Draw() {
    Screen drawn = stage.screen;
    drawn.pixels = stage.screen.DrawnPixels();
    painter.Begin(drawn);
    stage.Draw(painter);
    const bool isEmpty = painter.frame.points.empty() && !painter.frame.ground;
    if (isEmpty || (!isShown && stage.workers.AreBusy())) return;  // what is on the screen stays until there is more
    ++stillFrames;
    const bool hasNewSize = shownPixels != stage.screen.pixels;
    if (isShown && hasNewSize && renderer.drawsOnlyChanges) surface.Refit(shownPixels);
    const bool isNew = renderer.Draw(painter, drawn.pixels, stage.screen.pixels);
    stage.Shared<Movement>().share = ShareOf(renderer.Drawn(), stage.screen.pixels);
    if (!isNew) return;
    Show();
    stillFrames = 0;
    if (!std::exchange(isShown, true)) whenShown();
}

// The driver gives its buffer the window's new size only when it shows a whole frame. Until then, what lies beyond the
// old size gets lost.
void Window::Show() {
    const Vec2 pixels = surface.Pixels();
    const bool hasNewSize = std::exchange(shownPixels, pixels) != pixels;
    if (renderer.drawsOnlyChanges && !hasNewSize) {
        surface.ShowParts(renderer.Drawn());
        if (!Surface::HasLostParts()) return;
        shownPixels = {};  // so that the next frame is shown whole
    } else {
        surface.Show();
        if (!hasNewSize) return;
    }
    renderer.Forget();
}

// While nothing moves there are fewer frames, until the user does something or other work is done.
void Window::Rest(Time frameBegan) {
    constexpr int stillFramesBeforeIdling = 30;
    constexpr Span idleFrame(0.05f);
    const auto left = [&](Span frame) { return (Span(frameBegan - Steady::now()) + frame).count(); };
    const Span frame(1 / stage.frameRate);
    if (!isShown && stage.workers.AreBusy())
        return stage.workers.Wait(left(frame));  // the first picture waits for them
    if (const float rest = left(frame); rest > 0) whileResting(rest);
    const bool isIdle = stillFrames >= stillFramesBeforeIdling;
    const int milliseconds = static_cast<int>(left(isIdle ? idleFrame : frame) * 1000);
    if (milliseconds <= 0) return;  // a wait below zero would never end
    if (isIdle)
        SDL_WaitEventTimeout(nullptr, milliseconds);
    else
        SDL_Delay(static_cast<Uint32>(milliseconds));
}

}  // namespace Engine
