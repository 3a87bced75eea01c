// Picks the next of several clips that say the same. All who share one share its order.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_clip.h"

namespace Kelmo::Junior {

enum class EAudioPlayMode { Random, RandomRoundRobin, Sequential };

class AudioClipSelector : public RefTarget {
public:
    Ref<AudioClip> GetNextClip();  // null when it has none, or has given as many as it may
    void ResetSelector();

    std::string name;
    std::vector<Ref<AudioClip>> clips;
    EAudioPlayMode playMode = EAudioPlayMode::Random;
    int maxPlaysBeforeReset = -1;  // without a limit unless it is above 0

private:
    int NextIndex();

    int currentIndex = 0;
    int playCount = 0;
    std::vector<int> roundRobinPool;  // what has not been heard in this round
};

}  // namespace Kelmo::Junior
