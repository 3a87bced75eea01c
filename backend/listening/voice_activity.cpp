#include "backend/listening/voice_activity.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

namespace Backend {

using Sound = std::span<const std::int16_t>;

static constexpr std::size_t frameLength = samplesPerSecond / 25;

static double Loudness(Sound frame) {
    const auto addSquare = [](double sum, double value) { return sum + value * value; };
    return std::sqrt(std::accumulate(frame.begin(), frame.end(), 0.0, addSquare) / frame.size());
}

// A vowel repeats itself at the pitch of a voice, and noise does not. Every fourth sample is enough to see that. The
// differences of samples leave out rumble, which is like itself at any distance. Those of the next but one also leave
// out the highest tones, which would hide the pitch of an "ee".
static bool HasPitch(Sound frame) {
    constexpr std::size_t stride = 4, rate = samplesPerSecond / stride, lowest = 70, highest = 500;
    std::vector<double> slopes;
    for (std::size_t at = 0; at + 3 * stride <= frame.size(); at += stride)
        slopes.push_back(std::accumulate(&frame[at + 2 * stride], &frame[at + 2 * stride] + stride, 0.0) -
                         std::accumulate(&frame[at], &frame[at] + stride, 0.0));
    const auto likeness = [&](std::size_t lag) {
        return std::inner_product(slopes.begin() + lag, slopes.end(), slopes.begin(), 0.0);
    };
    const double enough = 0.35 * likeness(0);
    for (std::size_t lag = rate / highest; lag <= rate / lowest; ++lag)
        if (likeness(lag) > enough) return true;
    return false;
}

// Well above the room, which is what the quietest frames hold.
static double ThresholdOf(std::vector<double> loudness) {
    constexpr double faintest = 100, aboveTheRoom = 3;
    const auto quiet = loudness.begin() + loudness.size() / 20;
    std::ranges::nth_element(loudness, quiet);
    return std::max(*quiet * aboveTheRoom, faintest);
}

// Others in the room are further away than the child.
static void LeaveOutOthers(std::vector<std::size_t>& voiced, const std::vector<double>& loudness) {
    constexpr double besideTheChild = 0.2;
    double child = 0;
    for (const std::size_t frame : voiced) child = std::max(child, loudness[frame]);
    std::erase_if(voiced, [&](std::size_t frame) { return loudness[frame] < child * besideTheChild; });
}

Sound FindSpeech(Sound recording) {
    constexpr std::size_t shortestVowel = 3, margin = 6;  // in frames
    const auto frameAt = [&](std::size_t frame) { return recording.subspan(frame * frameLength, frameLength); };
    std::vector<double> loudness(recording.size() / frameLength);
    if (loudness.empty()) return {};
    for (std::size_t frame = 0; frame < loudness.size(); ++frame) loudness[frame] = Loudness(frameAt(frame));

    const double threshold = ThresholdOf(loudness);
    std::vector<std::size_t> voiced;
    for (std::size_t frame = 0; frame < loudness.size(); ++frame)
        if (loudness[frame] > threshold && HasPitch(frameAt(frame))) voiced.push_back(frame);
    if (voiced.size() < shortestVowel) return {};
    LeaveOutOthers(voiced, loudness);

    const std::size_t first = voiced.front() - std::min(voiced.front(), margin);
    const std::size_t end = std::min(voiced.back() + 1 + margin, loudness.size());
    return recording.subspan(first * frameLength, (end - first) * frameLength);
}

}  // namespace Backend
