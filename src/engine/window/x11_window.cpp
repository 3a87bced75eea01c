// What only a surface on X11 can do.
#include "engine/window/surface.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <dlfcn.h>

namespace Engine {

// Null where GLX is not in use. SDL cannot tell: over EGL it makes up a function for any name.
template <class Function>
static Function* Glx(const char* name) {
    static void* const library = dlopen("libGL.so.1", RTLD_LAZY | RTLD_NOLOAD);
    if (!library) return nullptr;
    const auto find = reinterpret_cast<void* (*)(const char*)>(dlsym(library, "glXGetProcAddress"));
    return reinterpret_cast<Function*>(find(name));
}

static Display* GlxDisplay() {  // null where OpenGL comes by another way
    static const auto current = Glx<Display*()>("glXGetCurrentDisplay");
    return current ? current() : nullptr;
}

unsigned long Surface::X11Window() const {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    return SDL_GetWindowWMInfo(window.get(), &info) && info.subsystem == SDL_SYSWM_X11 ? info.info.x11.window : 0;
}

bool Surface::CanShowParts() const {
    Display* const display = GlxDisplay();
    if (!display) return false;
    const auto extensionsOf = Glx<const char*(Display*, int)>("glXQueryExtensionsString");
    const std::string_view extensions = extensionsOf(display, DefaultScreen(display));
    return extensions.find("GLX_MESA_copy_sub_buffer") != std::string_view::npos;
}

void Surface::ShowParts(std::span<const Rect> parts) const {
    static const auto copy = Glx<void(Display*, XID, int, int, int, int)>("glXCopySubBufferMESA");
    for (const Rect& part : parts)
        copy(GlxDisplay(), X11Window(), static_cast<int>(part.min.x), static_cast<int>(part.min.y),
             static_cast<int>(part.Size().x), static_cast<int>(part.Size().y));
}

}  // namespace Engine
