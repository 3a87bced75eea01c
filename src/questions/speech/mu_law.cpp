#include "questions/speech/mu_law.h"

#include <array>
#include <bit>
#include <cmath>

namespace Kelmo::MuLaw {

static constexpr int CLIP = 32635, BIAS = 132;
static constexpr float loudest = 32767;

// The place of the highest bit that is set.
static constexpr std::array<int, 256> ENCODING_TABLE = [] {
    std::array<int, 256> table{};
    for (unsigned value = 1; value < table.size(); ++value) table[value] = static_cast<int>(std::bit_width(value)) - 1;
    return table;
}();

float LinearInterpolate(float before, float after, float atPoint) { return before + (after - before) * atPoint; }

std::string ConvertToByteArray(const AudioClip& clip) {
    const Samples sound = clip.Load();
    std::vector<float> samples(sound.format.count);
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = sound.values[i * sound.format.channels] / 32768.0f;
    const std::string data = ConvertAndWrite(InterpolateArray(samples, DEFAULT_HZ, sound.format.rate));
    return WriteHeader(static_cast<int>(data.size())) + data;
}

std::vector<float> InterpolateArray(std::span<const float> samples, double newSampleRate, double oldSampleRate) {
    if (samples.empty()) return {};
    const std::size_t last = samples.size() - 1;
    std::vector<float> values(std::lrint(newSampleRate / oldSampleRate * static_cast<double>(samples.size())));
    if (values.empty()) return {};
    values.front() = samples.front() * loudest;
    for (std::size_t i = 1; i + 1 < values.size(); ++i) {
        const float at = static_cast<float>(i) * (static_cast<float>(last) / static_cast<float>(values.size() - 1));
        const auto before = static_cast<std::size_t>(at), after = std::min<std::size_t>(std::ceil(at), last);
        values[i] = LinearInterpolate(samples[before] * loudest, samples[after] * loudest, at - std::floor(at));
    }
    values.back() = samples.back() * loudest;
    return values;
}

std::string ConvertAndWrite(std::span<const float> values) {
    std::string bytes;
    bytes.reserve(values.size());
    for (const float value : values)
        bytes += static_cast<char>(EncodeSample(static_cast<std::int16_t>(static_cast<int>(value))));
    return bytes;
}

std::uint8_t EncodeSample(std::int16_t sample) {
    const int sign = sample < 0 ? 0x80 : 0;
    const int magnitude = std::min(std::abs(sample & ~3), CLIP) + BIAS;
    const int exponent = ENCODING_TABLE[(magnitude >> 7) & 0xFF];
    const int mantissa = (magnitude >> (exponent + 3)) & 0x0F;
    return static_cast<std::uint8_t>(~(sign | exponent << 4 | mantissa));
}

std::string WriteHeader(int dataLength) {
    const auto bytes = [](int count, int number) {  // the lowest first
        std::string written;
        for (int i = 0; i < count; ++i) written += static_cast<char>(number >> 8 * i);
        return written;
    };
    constexpr int muLawFormat = 7, bitsPerSample = 8, extensionSize = 0;
    const std::string format = bytes(2, muLawFormat) + bytes(2, DEFAULT_CHANNELS) + bytes(4, DEFAULT_HZ) +
                               bytes(4, DEFAULT_HZ * DEFAULT_CHANNELS) + bytes(2, DEFAULT_CHANNELS) +
                               bytes(2, bitsPerSample) + bytes(2, extensionSize);
    return "RIFF" + bytes(4, HEADER_SIZE - 8 + dataLength) + "WAVE" +
           "fmt " + bytes(4, static_cast<int>(format.size())) + format +
           "fact" + bytes(4, 4) + bytes(4, dataLength) +
           "data" + bytes(4, dataLength);
}

}  // namespace Kelmo::MuLaw
