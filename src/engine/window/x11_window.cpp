// What only a surface on X11 can do.
#include "engine/window/surface.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <dlfcn.h>

#include <atomic>

namespace Engine {

// Null where GLX is not in use. SDL cannot tell: over EGL it makes up a function for any name.
template <class Function>
static Function* Glx(const char* name) {
    static void* const library = dlopen("libGL.so.1", RTLD_LAZY | RTLD_NOLOAD);
    if (!library) return nullptr;
    const auto find = reinterpret_cast<void* (*)(const char*)>(dlsym(library, "glXGetProcAddress"));
    return reinterpret_cast<Function*>(find(name));
}

// Of the library that SDL has loaded.
template <class Function>
static Function* Xlib(const char* name) {
    static void* const library = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
    return reinterpret_cast<Function*>(dlsym(library, name));
}

static Display* GlxDisplay() {  // null where OpenGL comes by another way
    static const auto current = Glx<Display*()>("glXGetCurrentDisplay");
    return current ? current() : nullptr;
}

// Both null on another platform.
static auto OnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    const bool isX11 = SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11;
    return isX11 ? info.info.x11 : decltype(info.info.x11){};
}

Vec2 SizeOnX11(SDL_Window* sized) {
    const auto [display, window] = OnX11(sized);
    if (!window) return {};
    static const auto read = Xlib<decltype(XGetGeometry)>("XGetGeometry");
    ::Window root = 0;
    int x = 0, y = 0;
    unsigned width = 0, height = 0, border = 0, depth = 0;
    read(display, window, &root, &x, &y, &width, &height, &border, &depth);
    return {static_cast<float>(width), static_cast<float>(height)};
}

unsigned long Surface::X11Window() const { return OnX11(window.get()).window; }

void Surface::SetGround(Rgba color) const {
    const auto [display, grown] = OnX11(window.get());
    if (!grown) return;
    static const auto change = Xlib<decltype(XChangeWindowAttributes)>("XChangeWindowAttributes");
    XSetWindowAttributes look{};
    look.background_pixel = 0xFF000000ul | color.r << 16 | color.g << 8 | color.b;
    look.bit_gravity = NorthWestGravity;  // else the ground would cover what has been drawn, too
    change(display, grown, CWBackPixel | CWBitGravity, &look);
}

// The driver gives its buffer the new size only when it shows a frame, and shows some black beyond the old one.
void Surface::Refit(Vec2 before) const {
    Show();
    const auto [display, grown] = OnX11(window.get());
    static const auto clear = Xlib<decltype(XClearArea)>("XClearArea");
    clear(display, grown, static_cast<int>(before.x), 0, 0, 0, False);  // up to the far edges
    clear(display, grown, 0, static_cast<int>(before.y), 0, 0, False);
}

bool Surface::CanShowParts() const {
    Display* const display = GlxDisplay();
    if (!display) return false;
    const auto extensionsOf = Glx<const char*(Display*, int)>("glXQueryExtensionsString");
    const std::string_view extensions = extensionsOf(display, DefaultScreen(display));
    return extensions.find("GLX_MESA_copy_sub_buffer") != std::string_view::npos;
}

// The window may have had another size for a moment, and the driver's buffer has it still. What does not fit there is
// an error of X11, which would end the program.
static std::atomic<bool> hasLostParts = false;

static void KeepGoingWithoutParts() {
    static int sharedMemory = 0;
    static XErrorHandler otherwise = nullptr;
    int firstEvent = 0, firstError = 0;
    const auto query = Xlib<decltype(XQueryExtension)>("XQueryExtension");
    query(GlxDisplay(), "MIT-SHM", &sharedMemory, &firstEvent, &firstError);
    otherwise = Xlib<decltype(XSetErrorHandler)>("XSetErrorHandler")([](Display* display, XErrorEvent* error) {
        if (error->request_code != sharedMemory) return otherwise(display, error);
        hasLostParts = true;
        return 0;
    });
}

bool Surface::HasLostParts() { return hasLostParts.exchange(false); }

void Surface::ShowParts(std::span<const Rect> parts) const {
    [[maybe_unused]] static const bool isReady = (KeepGoingWithoutParts(), true);
    static const auto copy = Glx<void(Display*, XID, int, int, int, int)>("glXCopySubBufferMESA");
    for (const Rect& part : parts)
        copy(GlxDisplay(), X11Window(), static_cast<int>(part.min.x), static_cast<int>(part.min.y),
             static_cast<int>(part.Size().x), static_cast<int>(part.Size().y));
}

}  // namespace Engine
