// A window that OpenGL ES can draw into.
#pragma once

#include "engine/drawing/color.h"
#include "engine/scene/geometry.h"

#include <memory>
#include <span>
#include <stdexcept>
#include <string>

struct SDL_Window;

namespace Engine {

// Stays open as long as the result or a surface lives. For a moment it changes the locale of all threads.
[[nodiscard]] std::shared_ptr<void> OpenDisplay();

Vec2 SizeOnX11(SDL_Window*);  // in pixels; nothing without X11

Vec2 DesktopRoom();  // that panels leave to windows; the display has to be open

struct CannotDraw : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Starts the program anew, to draw in another way. Returns when all have been tried.
void DrawAnotherWay(char** arguments);

class Surface {
public:
    Surface(const std::string& title, Vec2 size);  // throws CannotDraw

    Vec2 Pixels() const;
    float PixelsPerPoint() const;     // dense screens have several to each unit that the platform counts in
    unsigned long X11Window() const;  // for other programs that draw into it, such as web pages; 0 without X11
    void SetIcon(const std::string& file) const;  // a PNG
    void SetGround(Rgba) const;  // seen where the window has grown, until the next frame is shown
    void Resize(Vec2 size) const;  // or smaller in the same shape, so that all of it is on the desktop
    void Fit() const;              // likewise, now that the desktop has framed it
    void Fill() const;             // takes all the room that the desktop leaves within that frame
    void Use() const;   // what is drawn from now on appears here; the newest surface is in use already
    void Show() const;  // what has been drawn since the last time

    // Unlike Show, this keeps what has been drawn for the next frame, and does not wait for the display.
    bool CanShowParts() const;
    void ShowParts(std::span<const Rect>) const;  // in pixels from the lower left
    void Refit(Vec2 before) const;  // to the window's new size, when it can show parts; the last frame stays in sight
    static bool HasLostParts();  // since the last call, which only a whole frame can mend

private:
    std::shared_ptr<void> display;
    std::shared_ptr<SDL_Window> window;
    std::shared_ptr<void> context;
};

}  // namespace Engine
