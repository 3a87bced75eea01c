// A window with one picture and nothing else: what the app's start and memory are compared with.
#include "bench/bare_quads.h"

#include <SDL.h>

#include <cstdio>

int main(int, char**) {
    constexpr int width = 540, height = 960;
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_Window* const window = SDL_CreateWindow("Bare", 0, 0, width, height, SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);
    BareQuads(width, height, 1).Draw(0);
    SDL_GL_SwapWindow(window);
    std::puts("open");
    std::fflush(stdout);
    for (SDL_Event event; SDL_WaitEvent(&event) && event.type != SDL_QUIT;) {}
}
