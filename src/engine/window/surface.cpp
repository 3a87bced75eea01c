#include "engine/window/surface.h"

#include <SDL.h>
#include <SDL_image.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <filesystem>

namespace Engine {

[[noreturn]] static void FailWith(const char* what) {
    throw CannotDraw(std::string(what) + " cannot be opened: " + SDL_GetError());
}

// Graphics cards from before 2011 know no OpenGL ES 3: there, the processor draws. Some remote desktops have no GLX.
// Drivers ask for such settings once.
void DrawAnotherWay(char** arguments) {
    for (const char* const setting : {"LIBGL_ALWAYS_SOFTWARE", "SDL_VIDEO_X11_FORCE_EGL"}) {
        if (SDL_getenv(setting)) continue;
        SDL_setenv(setting, "1", 1);
        execv(std::filesystem::read_symlink("/proc/self/exe").c_str(), arguments);
    }
}

// Some people set it for all their programs. The login page would then be a window by itself, as only one of X11 can
// take it in. Wayland's desktops show those, too.
static void PreferX11ToWayland() {
    const char* const wanted = SDL_getenv("SDL_VIDEODRIVER");
    if (wanted && std::string_view(wanted).starts_with("wayland"))
        SDL_setenv("SDL_VIDEODRIVER", "x11,wayland", 1);
}

// It is set for old programs on another computer's screen, and knows nothing of OpenGL ES 3.
static void DrawDirectly() { unsetenv("LIBGL_ALWAYS_INDIRECT"); }

// As when it is asked to end in another way: some things are only saved then. With nohup, it is meant to go on.
static void CloseWithTheTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

std::shared_ptr<void> OpenDisplay() {
    PreferX11ToWayland();
    DrawDirectly();
    CloseWithTheTerminal();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse as well
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that leads back to the app counts, too
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) FailWith("The display");
    const bool isInvisible = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (isInvisible && !SDL_getenv("SDL_VIDEODRIVER")) throw std::runtime_error("there is no display");
    return {nullptr, [](void*) { SDL_QuitSubSystem(SDL_INIT_VIDEO); }};
}

Vec2 DesktopRoom() {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) FailWith("The display");
    return {static_cast<float>(room.w), static_cast<float>(room.h)};
}

static SDL_Window* MakeWindow(const std::string& title, Vec2 size) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);  // for worlds in three dimensions
    constexpr int anywhere = SDL_WINDOWPOS_UNDEFINED;
    constexpr Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    SDL_Window* const window =
        SDL_CreateWindow(title.c_str(), anywhere, anywhere, static_cast<int>(size.x), static_cast<int>(size.y), flags);
    if (!window) FailWith("The window");
    return window;
}

Surface::Surface(const std::string& title, Vec2 size)
    : display(OpenDisplay()), window(MakeWindow(title, size), SDL_DestroyWindow),
      context(SDL_GL_CreateContext(window.get()), SDL_GL_DeleteContext) {
    if (!context) FailWith("OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
}

void Surface::SetIcon(const std::string& file) const {
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> icon(IMG_Load(file.c_str()), SDL_FreeSurface);
    SDL_SetWindowIcon(window.get(), icon.get());
}

static Vec2 DrawableSize(SDL_Window* window) {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// SDL keeps the size that it has asked for when the desktop takes it back at once.
Vec2 Surface::Pixels() const {
    const Vec2 real = SizeOnX11(window.get());
    return real.x > 0 ? real : DrawableSize(window.get());
}

float Surface::PixelsPerPoint() const {
    int width = 0;
    SDL_GetWindowSize(window.get(), &width, nullptr);
    return DrawableSize(window.get()).x / static_cast<float>(width);
}

// Within the frame that the desktop draws round the window.
static SDL_Rect RoomFor(SDL_Window* window) {
    SDL_Rect room{0, 0, std::numeric_limits<int>::max(), std::numeric_limits<int>::max()};
    SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room);
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    return {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
}

// About its middle, as a device turns. About a corner, a part of it would often leave the screen.
// A maximised one would keep its size.
void Surface::Resize(Vec2 size) const {
    if (SDL_GetWindowFlags(window.get()) & SDL_WINDOW_MAXIMIZED) SDL_RestoreWindow(window.get());
    const SDL_Rect room = RoomFor(window.get());
    const float scale = std::min({1.0f, static_cast<float>(room.w) / size.x, static_cast<float>(room.h) / size.y});
    const int width = static_cast<int>(size.x * scale), height = static_cast<int>(size.y * scale);
    SDL_Rect old;
    SDL_GetWindowPosition(window.get(), &old.x, &old.y);
    SDL_GetWindowSize(window.get(), &old.w, &old.h);
    SDL_SetWindowSize(window.get(), width, height);
    SDL_SetWindowPosition(window.get(),
                          std::max(room.x, std::min(old.x + (old.w - width) / 2, room.x + room.w - width)),
                          std::max(room.y, std::min(old.y + (old.h - height) / 2, room.y + room.h - height)));
}

void Surface::Fit() const {
    SDL_PumpEvents();  // which tell of the frame
    const SDL_Rect room = RoomFor(window.get());
    int width = 0, height = 0;
    SDL_GetWindowSize(window.get(), &width, &height);
    if (width > room.w || height > room.h) Resize({static_cast<float>(width), static_cast<float>(height)});
}

// GNOME and Cinnamon give a large window all the room by themselves. On a screen without a panel, they take the frame
// away when asked for as much once more.
void Surface::Fill() const {
    SDL_PumpEvents();
    const SDL_Rect room = RoomFor(window.get());
    const bool isFull = Pixels() == Vec2(static_cast<float>(room.w), static_cast<float>(room.h));
    if (isFull || SDL_GetWindowFlags(window.get()) & SDL_WINDOW_MAXIMIZED) return;
    SDL_SetWindowSize(window.get(), room.w, room.h);
    SDL_SetWindowPosition(window.get(), room.x, room.y);
}

void Surface::Use() const { SDL_GL_MakeCurrent(window.get(), context.get()); }

void Surface::Show() const { SDL_GL_SwapWindow(window.get()); }

}  // namespace Engine
