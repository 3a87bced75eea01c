// A sound that can be played: a file, whose samples are read when they are needed, or samples alone.
#pragma once

#include "engine/objects/ref.h"
#include "engine/sound/samples.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

namespace Engine {

struct SoundBuffer;  // what the sound device has of a clip

class AudioClip : public RefTarget {
public:
    AudioClip(std::string name, std::string file);  // its bytes: MP3, Ogg Vorbis or WAV
    AudioClip(std::string name, std::filesystem::path file);
    AudioClip(std::string name, Samples);
    AudioClip(std::string name, AudioClip& whole, long from, long count);  // in one channel; silent beyond the end

    const std::string name;

    // What cannot be read is reported, and silent.
    const SoundFormat& Format();
    float Seconds() { return Format().Seconds(); }

    Samples Load() const { return load(); }  // at once; a minute of music takes 0.1 s
    std::string File() const;                // its bytes, for a cache on the disk; empty when it has none

private:
    friend class Speaker;

    const std::filesystem::path path;
    const std::shared_ptr<const std::string> bytes;
    const std::function<Samples()> load;  // on any thread
    std::optional<SoundFormat> format;
    std::shared_ptr<const SoundBuffer> buffer;  // of short ones, from when they are first played
};

}  // namespace Engine
