// A recording as a small WAV file: 16,000 samples a second, each one byte of G.711 mu-law.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_clip.h"

#include <span>

namespace Kelmo::MuLaw {

inline constexpr std::string_view ENCODING_CODE = "MULAW";
inline constexpr int DEFAULT_HZ = 16000, DEFAULT_CHANNELS = 1;
inline constexpr int HEADER_SIZE = 58;

std::string ConvertToByteArray(const AudioClip&);  // the whole file

// From values between -1 and 1 to those of 16 bits.
std::vector<float> InterpolateArray(std::span<const float> samples, double newSampleRate, double oldSampleRate);
float LinearInterpolate(float before, float after, float atPoint);
std::string ConvertAndWrite(std::span<const float> values);
std::uint8_t EncodeSample(std::int16_t);
std::string WriteHeader(int dataLength);

}  // namespace Kelmo::MuLaw
