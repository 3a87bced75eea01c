// Decodes an MP3, Ogg Vorbis or WAV file piece by piece. The file's bytes must outlive it.
#pragma once

#include "engine/sound/samples.h"

#include <memory>

namespace Engine {

class SoundReader {
public:
    explicit SoundReader(std::string_view file);  // throws std::runtime_error when it is none of these
    ~SoundReader();

    SoundFormat Format() const;  // as the header says, whose count may be wrong
    Samples Read(long count);    // a channel; fewer at the end
    void Seek(float seconds);

private:
    struct OpenFile;
    const std::unique_ptr<OpenFile> open;
};

}  // namespace Engine
