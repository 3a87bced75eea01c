#include "engine/sound/audio_clip.h"
#include "engine/files/files.h"
#include "engine/objects/console.h"

#include <stdexcept>

namespace Engine {

AudioClip::AudioClip(std::string name, Samples samples)
    : name(std::move(name)), samples(std::make_shared<Samples>(std::move(samples))), format(this->samples->format) {}

AudioClip::AudioClip(std::string name, std::string file)
    : name(std::move(name)), file(std::make_shared<std::string>(std::move(file))) {}

AudioClip::AudioClip(std::string name, std::filesystem::path file) : name(std::move(name)), path(std::move(file)) {}

std::string AudioClip::File() const { return file ? *file : path.empty() ? "" : ReadFile(path).value_or(""); }

const SoundFormat& AudioClip::Format() {
    if (format) return *format;
    try {
        format = ReadFormat(File());
    } catch (const std::runtime_error& error) {
        format = SoundFormat{44100, 1, 0};
        Console::Write({ConsoleKind::Error, "Sound " + name + ": " + error.what()});
    }
    return *format;
}

std::function<Samples()> AudioClip::Decoder() const {
    return [path = path, file = file, samples = samples]() -> Samples {
        if (samples) return *samples;
        try {
            return Decode(file ? *file : ReadFile(path).value_or(""));
        } catch (const std::runtime_error&) {
            return {};
        }
    };
}

Samples AudioClip::Read(long from, long count) const {
    const Samples all = Decoder()();
    Samples part{{all.format.rate, 1, count}, std::vector<std::int16_t>(count)};
    const int channels = all.format.channels;
    for (long i = 0; i < std::min(count, all.format.count - from); ++i) {
        int sum = 0;
        for (int channel = 0; channel < channels; ++channel) sum += all.values[(from + i) * channels + channel];
        part.values[i] = sum / channels;
    }
    return part;
}

}  // namespace Engine
