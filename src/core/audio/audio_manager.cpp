#include "core/audio/audio_manager.h"
#include "engine/scene/setting.h"

#include <cmath>

namespace Kelmo {

DESCRIBE(AudioManager,
    singletonModule(),
    providesSingleton<&T::provideRepository>(),
    inject<&T::preferences>(),
    child<&T::musicAudioSource>("music"),
    child<&T::contextAudioSource>("context"),
    child<&T::oneShotAudioSource>("one_shot"),
    property<&T::audioSources>(),

    on<&T::PlayMusic>(AudioSignals::cmd_Music_Play),
    on<&T::PlayMenuMusic>(AudioSignals::cmd_Music_BackToMenuMusic),
    on<&T::PlayTemporaryMusic>(AudioSignals::cmd_Music_PlayTemporary),
    on<&T::StopTemporaryMusic>(AudioSignals::cmd_Music_Stop),
    on<&T::SwitchMusic>(AudioSignals::cmd_Music_Switch),
    on<&T::PauseMusic>(AudioSignals::cmd_Music_Pause),
    on<&T::ResumeMusic>(AudioSignals::cmd_Music_Resume),
    on<&T::ChangeMusicPitch>(AudioSignals::cmd_Music_ChangePitch),
    on<&T::Crossfade>(AudioSignals::cmd_Audio_Crossfade),

    on<&T::changeMusicVolume>(AudioSignals::cmd_Set_Music_Volume),
    on<&T::changeSoundVolume>(AudioSignals::cmd_Set_Sound_Volume),
    on<&T::changeMusicMute>(AudioSignals::cmd_Set_Music_Mute),
    on<&T::lowerMusicVolume>(AudioSignals::cmd_Set_Music_LowerVolume),
    on<&T::resetMusicVolume>(AudioSignals::cmd_Set_Music_ResetVolume),

    on<&T::PlayContext>(AudioSignals::cmd_Context_Play),
    on<&T::PlayContextClip>(AudioSignals::cmd_Clip_Play),
    on<&T::StopContext>(AudioSignals::cmd_Clip_Stop),
    on<&T::ListenForEndOfContext>(AudioSignals::cmd_Clip_ListenForEndOfClip),

    on<&T::PlayEffect>(AudioSignals::cmd_Sfx_Play),
    on<&T::PlayEffectClip>(AudioSignals::cmd_ClipSfx_Play),
    on<&T::PlayEvent>(AudioSignals::cmd_Sfx_AudioEvent_Play),
    on<&T::PlayRandomEffect>(AudioSignals::cmd_Sfx_Play_Random),
    on<&T::StopEffect>(AudioSignals::cmd_Sfx_Stop),
    on<&T::StopEffectClip>(AudioSignals::cmd_ClipSfx_Stop),
    on<&T::PlaySpriteEvent>(AudioSignals::cmd_Sprite_Play_Event),
    on<&T::StopSpriteEvent>(AudioSignals::cmd_Sprite_Stop_Event))

static constexpr float INITIAL_SOUND_VOLUME = 0.5f;

void AudioManager::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    changeMusicVolume(preferences->Float(musicVolume, INITIAL_SOUND_VOLUME));
    changeSoundVolume(preferences->Float(soundVolume, INITIAL_SOUND_VOLUME));
    defaultMusicVolume = musicAudioSource->Volume();
}

// ---- the repository ----

void AudioManager::Register(AudioClipDataSource& source) {
    logger->Debug("Registering data source: '{0}' of '{1}'", source.Name(), source.node->name);
    for (const auto& [name, clip] : source.AudioClips()) _repository[name] = clip;
}

void AudioManager::UnRegister(AudioClipDataSource& source) {
    logger->Debug("UnRegistering data source: '{0}' of '{1}'", source.Name(), source.node->name);
    for (const auto& [name, clip] : source.AudioClips()) _repository.erase(name);
}

void AudioManager::Register(const std::string& clipName, const Ref<AudioClip>& clip) {
    _repository.try_emplace(clipName, clip);
}

void AudioManager::UnRegister(const std::string& clipName) { _repository.erase(clipName); }

void AudioManager::Register(AudioSpriteDataSource& source) {
    logger->Debug("Registering sprite data source: '{0}' of '{1}'", source.Name(), source.node->name);
    if (!source.AudioSprite()) return;
    _repository[source.AudioSprite()->name] = source.AudioSprite();
    for (const Ref<SpriteEvent>& event : source.Events()) _spriteEventRepository[event->eventname] = event;
}

void AudioManager::UnRegister(AudioSpriteDataSource& source) {
    logger->Debug("UnRegistering sprite source: '{0}' of '{1}'", source.Name(), source.node->name);
    if (!source.AudioSprite()) return;
    _repository.erase(source.AudioSprite()->name);
    for (const Ref<SpriteEvent>& event : source.Events()) _spriteEventRepository.erase(event->eventname);
}

Ref<AudioClip> AudioManager::Find(const std::string& clipName) const {
    const auto found = _repository.find(clipName);
    return found == _repository.end() ? nullptr : found->second;
}

// ---- levels ----

constexpr float silence = -80;  // decibels

static float DecibelsOf(float level) { return level <= 0 ? silence : std::max(silence, 20 * std::log(level)); }

void AudioManager::SetMusicLevel(float level) {
    node->stage.Shared<Speaker>().SetLevel("MusicVol", musicMuted ? silence : DecibelsOf(level));
}

void AudioManager::changeMusicVolume(float level) {
    SetMusicLevel(level);
    preferences->Set(musicVolume, level);
}

void AudioManager::changeSoundVolume(float level) {
    node->stage.Shared<Speaker>().SetLevel("SoundVol", DecibelsOf(level));
    preferences->Set(soundVolume, level);
}

void AudioManager::changeMusicMute(bool on) {
    musicMuted = on;
    changeMusicVolume(preferences->Float(musicVolume));
}

void AudioManager::lowerMusicVolume(float fraction) {
    SetMusicLevel((1 - fraction) * preferences->Float(musicVolume));
}

void AudioManager::resetMusicVolume() { lowerMusicVolume(0); }

}  // namespace Kelmo
