#include "engine/video/film.h"

#include <dlfcn.h>
#include <filesystem>
#include <stdexcept>

namespace Engine {

using FilmOpener = Film* (*)(const std::string& file);

// The libraries behind it take 25 MB and 40 ms to load, so they come with the first film.
static FilmOpener LoadDecoder() {
    const auto decoder = std::filesystem::read_symlink("/proc/self/exe").replace_filename("film-decoder.so");
    void* const loaded = dlopen(decoder.c_str(), RTLD_NOW);
    if (!loaded) throw std::runtime_error(dlerror());
    return reinterpret_cast<FilmOpener>(dlsym(loaded, "OpenFilmFile"));
}

std::unique_ptr<Film> OpenFilm(const std::string& file) {
    static const FilmOpener open = LoadDecoder();
    return std::unique_ptr<Film>(open(file));
}

}  // namespace Engine
