// Brings named clips into the repository, for as long as the component exists.
#pragma once

#include "core/audio/i_audioclip_repository.h"
#include "core/behaviour_v2.h"

namespace Kelmo {

struct AudioClipItem {
    std::string name;
    Ref<AudioClip> clip;
};

class AudioClipDataSource : public BehaviourV2 {
    DESCRIBED
public:
    const std::string& Name() const { return _name; }
    const std::vector<AudioClipItem>& AudioClips() const { return audioClips; }
    Ref<AudioClip> GetAudioClipByName(const std::string& clipName) const;  // null when there is none

private:
    void AfterAwake() override;
    void OnDestroyed() override;

    Ref<IAudioclipRepository> repository;
    std::string _name;
    std::vector<std::string> sounds;  // "button" brings "sfx://button/forward" and all others in that folder
    std::vector<AudioClipItem> audioClips;
};

}  // namespace Kelmo
