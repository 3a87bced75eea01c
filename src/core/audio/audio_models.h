// What some of the audio manager's commands carry. Clips go by their names in the repository.
#pragma once

#include "core/engine.h"
#include "engine/sound/audio_clip.h"

namespace Kelmo {

struct AudioSwitchModel {
    std::string currentClipName;
    std::string nextClipName;
    float time = 0;  // seconds, for both halves together
};

struct AudioPauseModel {
    std::string pausedClipName;  // empty: whatever is playing
    bool willStartFromZero = false;
};

struct AudioEvent {
    Ref<AudioClip> clip;
    std::string clipName;  // in place of a clip
    float volumeFactor = 1;
    float pitchFactor = 1;
};

}  // namespace Kelmo
