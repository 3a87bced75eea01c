// The pictures and the sound of a film, from a file in memory: MP4 or WebM.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/sound/samples.h"

#include <memory>
#include <optional>

namespace Engine {

class Film {
public:
    virtual ~Film() = default;
    virtual float Seconds() const = 0;
    virtual std::optional<Bitmap> PictureAt(float seconds) = 0;  // none when it is still the same as last time
    virtual Samples Sound() = 0;                                 // all of it; without samples when it is silent
};

std::unique_ptr<Film> OpenFilm(const std::string& file);  // on any thread; throws std::runtime_error where it is none

}  // namespace Engine
