#include "engine/video/film.h"
#include "engine/files/modules.h"

namespace Engine {

// The libraries behind it take 25 MB and 40 ms to load, so they come with the first film.
std::unique_ptr<Film> OpenFilm(const std::string& url, GivenUp givenUp) {
    const auto open = FindInModule<Film*(const std::string&, const GivenUp&)>("film-decoder", "OpenStreamedFilm");
    return std::unique_ptr<Film>(open(url, givenUp));
}

}  // namespace Engine
