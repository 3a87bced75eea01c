// Tells a voice from silence, hum and noise, which a recogniser would all take for the nearest word.
#pragma once

#include <cstdint>
#include <span>

namespace Backend {

inline constexpr int samplesPerSecond = 16000;

// From a little before the nearest voice begins to a little after it ends; empty when nobody speaks.
std::span<const std::int16_t> FindSpeech(std::span<const std::int16_t> recording);

}  // namespace Backend
