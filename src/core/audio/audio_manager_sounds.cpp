// What the audio manager does for spoken texts and for sound effects.
#include "core/audio/audio_manager.h"
#include "engine/objects/console.h"
#include "engine/objects/random.h"

namespace Kelmo {

// ---- spoken texts ----

Ref<AudioClip> AudioManager::FindOrWarn(const std::string& clipName) const {
    const Ref<AudioClip> clip = Find(clipName);
    if (!clip) logger->Warning("clip not found '{0}'", clipName);
    return clip;
}

void AudioManager::PlayContext(const std::string& clipName) { PlayContextClip(FindOrWarn(clipName)); }

void AudioManager::PlayContextClip(const Ref<AudioClip>& clip) {
    if (!clip) return;
    contextAudioSource->SetClip(clip);
    contextAudioSource->Play();
}

void AudioManager::StopContext() {
    contextAudioSource->SetClip(nullptr);
    if (audioClipFinishedNotifierRoutine) audioClipFinishedNotifierRoutine->Stop();
}

void AudioManager::ListenForEndOfContext() {
    if (!contextAudioSource->IsPlaying()) return bus->Publish(AudioSignals::cmd_Clip_FinishedPlaying);
    if (audioClipFinishedNotifierRoutine) audioClipFinishedNotifierRoutine->Stop();
    audioClipFinishedNotifierRoutine = Start(AnnounceEndOfContext());
}

Routine AudioManager::AnnounceEndOfContext() {
    while (contextAudioSource->IsPlaying()) co_await EndOfFrame();
    co_await Seconds(1);
    bus->Publish(AudioSignals::cmd_Clip_FinishedPlaying);
}

// ---- sound effects ----

Ref<AudioSource> AudioManager::GetAudioSource(bool getNullIfNoneAvailable) {
    for (const Ref<AudioSource>& source : audioSources)
        if (!source || !source->IsPlaying()) return source;
    return getNullIfNoneAvailable || audioSources.empty() ? nullptr : audioSources.front();
}

void AudioManager::PlayEffect(const std::string& clipName) { PlayEffectClip(FindOrWarn(clipName)); }

void AudioManager::PlayEffectClip(const Ref<AudioClip>& clip) {
    if (clip) PlayOnFreeSource(clip, 1, 1);
}

void AudioManager::PlayOnFreeSource(const Ref<AudioClip>& clip, float volume, float pitch) {
    constexpr float aboveMusic = 2;  // both have the same level at first, and effects must stand out
    const Ref<AudioSource> free = GetAudioSource(false);
    const Ref<AudioSource> source = free ? free : oneShotAudioSource;
    if (free) source->SetClip(clip);
    source->SetVolume(aboveMusic * volume);
    source->SetPitch(pitch);
    free ? source->Play() : source->PlayOnce(clip);
}

void AudioManager::PlayEvent(const AudioEvent& event) {
    const Ref<AudioClip> clip = event.clip ? event.clip : Find(event.clipName);
    if (!clip) return logger->Warning("clip not found '" + event.clipName + "'");
    PlayOnFreeSource(clip, event.volumeFactor * 0.5f, event.pitchFactor);
}

void AudioManager::PlayRandomEffect(const std::vector<std::string>& clipNames) {
    const auto isMissing = [this](const std::string& name) { return !Find(name); };
    if (clipNames.empty()) return;
    if (std::ranges::any_of(clipNames, isMissing)) return logger->Error("clip not found \"{0}\"", clipNames.front());
    PlayEffect(clipNames[Random::Below(clipNames.size())]);
}

void AudioManager::StopEffect(const std::string& clipName) {
    if (const Ref<AudioClip> clip = FindOrWarn(clipName)) StopEffectClip(clip);
}

void AudioManager::StopEffectClip(const Ref<AudioClip>& clip) {
    if (!clip) return Console::Write({ConsoleKind::Warning, "Trying to stop a null AudioClip"});
    const auto plays = [&](const Ref<AudioSource>& source) { return source && source->Clip() == clip; };
    const auto found = std::ranges::find_if(audioSources, plays);
    if (found != audioSources.end()) (*found)->Stop();
}

Ref<AudioClip> AudioManager::ClipOfEvent(const std::string& eventName, std::string_view doing) const {
    const auto found = _spriteEventRepository.find(eventName);
    if (found == _spriteEventRepository.end()) {
        logger->Warning("Sprite event was not registered on {1} event '{0}'", eventName, doing);
        return nullptr;
    }
    const Ref<AudioClip>& clip = found->second->audioClip;
    if (!clip) logger->Warning("AudioClip of Sprite Event not found at {1} event '{0}'", eventName, doing);
    return clip;
}

void AudioManager::PlaySpriteEvent(const std::string& eventName) { PlayEffectClip(ClipOfEvent(eventName, "play")); }

void AudioManager::StopSpriteEvent(const std::string& eventName) {
    if (const Ref<AudioClip> clip = ClipOfEvent(eventName, "stop")) StopEffectClip(clip);
}

}  // namespace Kelmo
