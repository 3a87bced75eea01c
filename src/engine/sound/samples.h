// What a sound file holds, uncompressed. These functions are safe on any thread.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct SoundFormat {
    int rate = 0;      // a second
    int channels = 0;  // 1 or 2
    long count = 0;    // a channel

    float Seconds() const { return rate == 0 ? 0 : static_cast<float>(count) / rate; }
};

struct Samples {
    SoundFormat format;
    std::vector<std::int16_t> values;  // left and right take turns
};

// Of an MP3, Ogg Vorbis or WAV file. Both throw std::runtime_error when it is none.
SoundFormat ReadFormat(std::string_view file);
Samples Decode(std::string_view file);

}  // namespace Engine
