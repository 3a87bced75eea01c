// Plays what the AudioController is asked for: one piece of music, one line with a priority, and any number of
// effects and parallel lines.
#pragma once

#include "junior/audio/audio_controller.h"
#include "junior/audio/audio_pool_manager.h"

namespace Kelmo::Junior {

class AudioManager : public JuniorComponent {
    DESCRIBED
    void OnEnabled() override;
    void OnStarted() override { Use<AudioController>().InitializeBackgroundMusic(); }
    void OnDisabled() override;

    void Play(const AudioEvent&);
    void PlayMainVoice(const AudioEvent&);
    Ref<AudioSource> StartSource(const AudioEvent&);
    void OnEnded(const Ref<AudioSource>&, const AudioEvent&);

    void StopSpecific(const AudioEvent&);
    void StopAll();
    void ReleaseAudioSource(EAudioType, Ref<AudioSource>);
    void ForgetMainVoice();
    AudioPoolManager& PoolOf(EAudioType) const;

    Ref<AudioPoolManager> voicePool, sfxPool, musicPool;
    Ref<AudioSource> mainVoiceSource;
    std::map<const AudioSource*, Ref<Sequence>> activeSequences;  // that wait for the end
};

}  // namespace Kelmo::Junior
