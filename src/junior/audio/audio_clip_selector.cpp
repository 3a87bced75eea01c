#include "junior/audio/audio_clip_selector.h"
#include "engine/objects/random.h"
#include "junior/common/service.h"

#include <numeric>

namespace Kelmo::Junior {

Ref<AudioClip> AudioClipSelector::GetNextClip() {
    if (clips.empty()) {
        Log().Warning("Audio clip selector on {0} is empty.", name);
        return nullptr;
    }
    if (maxPlaysBeforeReset > 0 && playCount >= maxPlaysBeforeReset) return nullptr;
    ++playCount;
    return clips[NextIndex()];
}

void AudioClipSelector::ResetSelector() {
    currentIndex = playCount = 0;
    roundRobinPool.clear();
}

int AudioClipSelector::NextIndex() {
    const int count = static_cast<int>(clips.size());
    if (playMode == EAudioPlayMode::Random) return Random::Below(count);
    if (playMode == EAudioPlayMode::Sequential) return std::exchange(currentIndex, (currentIndex + 1) % count);
    if (roundRobinPool.empty()) {
        roundRobinPool.resize(count);
        std::iota(roundRobinPool.begin(), roundRobinPool.end(), 0);
    }
    const auto drawn = roundRobinPool.begin() + Random::Below(static_cast<int>(roundRobinPool.size()));
    const int index = *drawn;
    roundRobinPool.erase(drawn);
    return index;
}

}  // namespace Kelmo::Junior
