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

    on<&T::PlayMusic>("cmd://music/play"),
    on<&T::PlayMenuMusic>("cmd://music/backtomenumusic"),
    on<&T::PlayTemporaryMusic>("cmd://music/playtemporary"),
    on<&T::StopTemporaryMusic>("cmd://music/stop"),
    on<&T::SwitchMusic>("cmd://music/switch"),
    on<&T::PauseMusic>("cmd://music/pause"),
    on<&T::ResumeMusic>("cmd://music/resume"),
    on<&T::ChangeMusicPitch>("cmd://music/changepitch"),
    on<&T::Crossfade>("cmd://audio/crossfade"),

    on<&T::changeMusicVolume>("cmd://audio/set/music/volume"),
    on<&T::changeSoundVolume>("cmd://audio/set/sound/volume"),
    on<&T::changeMusicMute>("cmd://audio/set/music/mute"),
    on<&T::lowerMusicVolume>("cmd://audio/set/music/lowerVolume"),
    on<&T::resetMusicVolume>("cmd://audio/set/music/resetvolume"),

    on<&T::PlayContext>("cmd://audio-context/play"),
    on<&T::PlayContextClip>("cmd://audio-clip/play"),
    on<&T::StopContext>("cmd://audio-clip/stop"),
    on<&T::ListenForEndOfContext>("cmd://audio-clip/listen-for-end-of-clip"),

    on<&T::PlayEffect>("cmd://audio-sfx/play"),
    on<&T::PlayEffectClip>("cmd://audio-clip-sfx/play"),
    on<&T::PlayEvent>("cmd://audio-sfx/audioevent/play"),
    on<&T::PlayRandomEffect>("cmd://audio-sfx/play/random"),
    on<&T::StopEffect>("cmd://audio-sfx/stop"),
    on<&T::StopEffectClip>("cmd://audio-clip-sfx/stop"),
    on<&T::PlaySpriteEvent>("cmd://audio-sprite/play/event"),
    on<&T::StopSpriteEvent>("cmd://audio-sprite/stop/event"))

void AudioManager::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    changeMusicVolume(preferences->Float("musicVolume", 0.5f));
    changeSoundVolume(preferences->Float("soundVolume", 0.5f));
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
    preferences->Set("musicVolume", level);
}

void AudioManager::changeSoundVolume(float level) {
    node->stage.Shared<Speaker>().SetLevel("SoundVol", DecibelsOf(level));
    preferences->Set("soundVolume", level);
}

void AudioManager::changeMusicMute(bool on) {
    musicMuted = on;
    changeMusicVolume(preferences->Float("musicVolume"));
}

void AudioManager::lowerMusicVolume(float fraction) {
    SetMusicLevel((1 - fraction) * preferences->Float("musicVolume"));
}

void AudioManager::resetMusicVolume() { lowerMusicVolume(0); }

}  // namespace Kelmo
