// Plays all sound of the main app: one piece of music, one spoken text, and sound effects. Features ask for it over
// the bus; see audio_signals.h.
#pragma once

#include "core/audio/audio_clip_data_source.h"
#include "core/audio/audio_signals.h"
#include "core/audio/audio_sprite_data_source.h"
#include "engine/database/preferences.h"

namespace Kelmo {

class AudioManager : public BehaviourV2, public IAudioclipRepository {
    DESCRIBED
public:
    static constexpr const char *musicVolume = "musicVolume", *soundVolume = "soundVolume";  // kept as preferences

    Ref<IAudioclipRepository> provideRepository() { return {this, Block()}; }

    void Register(AudioClipDataSource&) override;
    void Register(const std::string& clipName, const Ref<AudioClip>&) override;
    void Register(AudioSpriteDataSource&) override;
    void UnRegister(AudioClipDataSource&) override;
    void UnRegister(const std::string& clipName) override;
    void UnRegister(AudioSpriteDataSource&) override;
    Ref<AudioSource> GetAudioSource(bool getNullIfNoneAvailable) override;

    // Levels, from 0 to 1.
    void changeMusicVolume(float);
    void changeSoundVolume(float);
    void changeMusicMute(bool);
    void lowerMusicVolume(float fraction);
    void resetMusicVolume();

    // Music.
    void PlayMusic(const std::string& clipName);
    void PlayMenuMusic();
    void PlayTemporaryMusic(const std::string& clipName);
    void StopTemporaryMusic();
    void SwitchMusic(const AudioSwitchModel&);
    void PauseMusic(const AudioPauseModel&);
    void ResumeMusic(float seconds);
    void ChangeMusicPitch(float);
    void Crossfade(const AudioSwitchModel&);

    // Spoken texts.
    void PlayContext(const std::string& clipName);
    void PlayContextClip(const Ref<AudioClip>&);
    void StopContext();
    void ListenForEndOfContext();

    // Sound effects.
    void PlayEffect(const std::string& clipName);
    void PlayEffectClip(const Ref<AudioClip>&);
    void PlayEvent(const AudioEvent&);
    void PlayRandomEffect(const std::vector<std::string>& clipNames);
    void StopEffect(const std::string& clipName);
    void StopEffectClip(const Ref<AudioClip>&);
    void PlaySpriteEvent(const std::string& eventName);
    void StopSpriteEvent(const std::string& eventName);

private:
    void AfterAwake() override;
    Ref<AudioClip> Find(const std::string& clipName) const;  // null when there is none
    Ref<AudioClip> FindOrWarn(const std::string& clipName) const;
    void SetMusicLevel(float level);

    void FinishFades();
    void GoOnWith(const Ref<AudioClip>&);  // from where that music has stopped last
    void GetLastPlayTime(bool fromZero);
    void SetTime();
    Tween VolumeTo(float volume, float seconds);
    void FadeInMusic(const Ref<AudioClip>&, float seconds);
    Routine FadeIn(Ref<AudioClip>, float seconds, float volume);

    Routine AnnounceEndOfContext();
    void PlayOnFreeSource(const Ref<AudioClip>&, float volume, float pitch);
    Ref<AudioClip> ClipOfEvent(const std::string& eventName, std::string_view doing) const;

    Ref<Preferences> preferences;
    Ref<AudioSource> musicAudioSource, contextAudioSource, oneShotAudioSource;
    std::vector<Ref<AudioSource>> audioSources;  // of the sound effects

    std::map<std::string, Ref<AudioClip>> _repository;
    std::map<std::string, Ref<SpriteEvent>> _spriteEventRepository;
    std::map<std::string, float> _lastPlayTimes;  // where each piece of music has stopped, in seconds

    bool musicMuted = false;
    Ref<AudioClip> currentMusicClip;  // or the one that is about to begin
    Ref<AudioClip> savedClip;  // of the music before a temporary one
    float savedTime = 0;
    bool savedClipWasPlaying = false;
    std::string nextClip;  // while music is being switched
    float defaultMusicVolume = 1;
    Ref<Sequence> switching, crossfade;
    bool isFadedOut = false;  // by a cross-fade, until the next piece
    Ref<RoutineJob> fadingIn;
    float fadingInTo = 1;
    Ref<RoutineJob> audioClipFinishedNotifierRoutine;
};

}  // namespace Kelmo
