// Whatever wants to be heard asks here, and the AudioManager plays it. A clip that is null is ignored.
//
// `onEnded` is called only for a sound that plays to its end: not for one that is refused, interrupted or stopped.
#pragma once

#include "engine/sound/audio_source.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

enum class EAudioType { SFX, Voice, Music };

// A line interrupts one of the same priority or a lower one. Parallel lines are beside all that.
enum class EAudioPriorityType { Parallel, Standard, Important, Objective, Overrule };

struct AudioEvent {
    Ref<AudioClip> clip;
    EAudioType type = EAudioType::SFX;
    Ref<Node> target;  // that has asked for it
    bool isLoop = false;
    std::function<void()> onEnded;
    EAudioPriorityType AudioPriorityType = EAudioPriorityType::Standard;  // of a voice
};

class AudioController : public Service {
public:
    using Service::Service;
    using OnEnded = std::function<void()>;

    // The groups of the speaker.
    static constexpr const char* voice = "JuniorVoice";
    static constexpr const char* sfx = "JuniorSfx";
    static constexpr const char* music = "JuniorMusic";

    // The target may be null.
    void PlaySFX(const Component* target, const Ref<AudioClip>&, OnEnded = nullptr, bool loop = false);
    void PlayMusic(const Component* target, const Ref<AudioClip>&, OnEnded = nullptr, bool loop = false);
    void PlayVoice(const Component* target, const Ref<AudioClip>&, OnEnded = nullptr,
                   EAudioPriorityType = EAudioPriorityType::Standard);
    void Play(const Component* target, const Ref<AudioClip>&, EAudioType, OnEnded, bool loop, EAudioPriorityType);

    void StopSpecificAudio(const Component* target, const Ref<AudioClip>&, EAudioType);  // whoever has asked for it
    void StopAllAudio();  // the music goes on unheard, until it is started again

    void StartBackgroundMusic();  // as loud as the child has chosen
    void InitializeBackgroundMusic() { StartBackgroundMusic(); }
    void StopBackgroundMusic();
    void ToggleBackgroundMusic();
    bool IsBackgroundMusicOn() const;

    // Of lines that are not parallel.
    bool IsVoiceLinePlaying() const { return isVoiceLinePlaying; }
    Routine WaitForSilence() const;
    Routine WaitToSpeak(EAudioPriorityType) const;  // until it would interrupt nothing that matters more
    void SetVoiceLinePlaying(bool playing) { isVoiceLinePlaying = playing; }
    bool CanInterrupt(EAudioPriorityType incoming) const { return !mainPriority || incoming >= *mainPriority; }
    void SetVoiceAudioEvent(const AudioEvent& line) { mainPriority = line.AudioPriorityType; }
    void ClearAudioPriority() { mainPriority.reset(); }
    void InvokeOnPlayVoice(const Ref<AudioSource>& source) { OnPlayVoice(source); }

    Event<const Ref<AudioSource>&> OnPlayVoice;
    Event<const AudioEvent&> OnAudioRequested, OnSpecificAudioStopRequested;
    Event<> OnStopAudioRequested;

private:
    bool isVoiceLinePlaying = false;
    std::optional<EAudioPriorityType> mainPriority;
};

}  // namespace Kelmo::Junior
