// The pictures and the sound of a film, MP4 or WebM, read from its address as far as they are asked for. Each call may
// wait for the network, so none is for the main thread; each throws std::runtime_error when it cannot go on.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/sound/samples.h"

#include <atomic>
#include <memory>
#include <optional>

namespace Engine {

struct FilmFormat {
    int width = 0, height = 0;
    float seconds = 0;
    float frameRate = 0;
};

class Film {
public:
    virtual ~Film() = default;
    virtual FilmFormat Format() const = 0;

    // The times of these two only go forward, except after a seek.
    virtual std::optional<Bitmap> PictureAt(float seconds) = 0;  // none when it is still the same as last time
    virtual Samples SoundUntil(float seconds) = 0;               // roughly; from where the last call has ended
    virtual void Seek(float seconds) = 0;
};

using GivenUp = std::shared_ptr<std::atomic<bool>>;  // set by another thread, it ends all waiting

std::unique_ptr<Film> OpenFilm(const std::string& url, GivenUp);  // http, https or file

}  // namespace Engine
