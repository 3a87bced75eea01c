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
    AudioClip(std::string name, Samples);
    AudioClip(std::string name, std::string file);  // its bytes: MP3, Ogg Vorbis or WAV
    AudioClip(std::string name, std::filesystem::path file);

    const std::string name;

    // What cannot be read is reported, and silent.
    const SoundFormat& Format();
    float Seconds() { return Format().Seconds(); }

    // So many from there on, in one channel. Beyond the end there is silence.
    Samples Read(long from, long count) const;
    std::string File() const;  // its bytes, to keep them on the disk; empty when it has none

private:
    friend class Speaker;

    std::function<Samples()> Decoder() const;  // for any thread; gives nothing where there is nothing to read

    const std::filesystem::path path;
    const std::shared_ptr<const std::string> file;
    const std::shared_ptr<const Samples> samples;
    std::optional<SoundFormat> format;
    std::shared_ptr<const SoundBuffer> buffer;  // of short ones, from when they are first played
};

}  // namespace Engine
