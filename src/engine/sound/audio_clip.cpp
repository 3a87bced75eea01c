/*
 * Turns each kind of source into a load function that returns the samples, and a format that is
 * either known from the start or read on the first request. The load functions capture shared data
 * or copies and never the clip itself, so they can run on another thread and outlast it.
 */
#include "engine/sound/audio_clip.h"
#include "engine/files/files.h"
#include "engine/objects/console.h"

#include <stdexcept>

namespace Engine {

static Samples DecodeOrNothing(const std::string& file) {
    try {
        return Decode(file);
    } catch (const std::runtime_error&) {  // which Format() reports
        return {};
    }
}

// Mixes the channels into one by their mean, so 100 on the left and 50 on the right give 75. The
// values start as zeros, and those beyond the end stay so: 200 samples from 900 on, in a sound of
// 1000, are 100 copied and 100 silent.
static Samples Cut(const Samples& all, long from, long count) {
    Samples part{{all.format.rate, 1, count}, std::vector<std::int16_t>(count)};
    const int channels = all.format.channels;
    for (long i = 0; i < std::min(count, all.format.count - from); ++i) {
        int sum = 0;
        for (int channel = 0; channel < channels; ++channel) sum += all.values[(from + i) * channels + channel];
        part.values[i] = sum / channels;
    }
    return part;
}

// The member bytes is declared before load, so it is already set when the lambda takes its share
// of it.
AudioClip::AudioClip(std::string name, std::string file)
    : name(std::move(name)),
      bytes(std::make_shared<std::string>(std::move(file))),
      load([bytes = bytes] { return DecodeOrNothing(*bytes); }) {}

AudioClip::AudioClip(std::string name, std::filesystem::path file)
    : name(std::move(name)), path(std::move(file)), load([path = path] {
          return DecodeOrNothing(ReadFile(path).value_or(""));
      }) {}

AudioClip::AudioClip(std::string name, Samples samples)
    : name(std::move(name)),
      load([samples = std::make_shared<Samples>(samples)] { return *samples; }),
      format(samples.format) {}

AudioClip::AudioClip(std::string name, AudioClip& whole, long from, long count)
    : name(std::move(name)),
      load([load = whole.load, from, count] { return Cut(load(), from, count); }),
      format(SoundFormat{whole.Format().rate, 1, count}) {}

std::string AudioClip::File() const { return bytes ? *bytes : path.empty() ? "" : ReadFile(path).value_or(""); }

const SoundFormat& AudioClip::Format() {
    if (format) return *format;
    try {
        format = ReadFormat(File());
    } catch (const std::runtime_error& error) {
        // Kept like a format that was read, so the error is reported once and the clip lasts 0
        // seconds.
        format = SoundFormat{44100, 1, 0};
        Console::Write({ConsoleKind::Error, "Sound " + name + ": " + error.what()});
    }
    return *format;
}

}  // namespace Engine
