#include "engine/window/surface.h"

#include <SDL.h>
#include <SDL_syswm.h>

namespace Engine {

unsigned long Surface::X11Window() const {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    return SDL_GetWindowWMInfo(window.get(), &info) && info.subsystem == SDL_SYSWM_X11 ? info.info.x11.window : 0;
}

}  // namespace Engine
