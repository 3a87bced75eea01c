// What the audio manager does for music: one piece at a time, each of which can go on where it has stopped.
#include "core/audio/audio_manager.h"
#include "engine/scene/stage.h"

namespace Kelmo {

void AudioManager::PlayMusic(const std::string& clipName) {
    const Ref<AudioClip> clip = Find(clipName);
    if (!clip) return logger->Error("clip not found \"{0}\"", clipName);
    FinishFades();
    if (crossfade) crossfade->Stop();
    if (std::exchange(isFadedOut, false)) musicAudioSource->SetVolume(defaultMusicVolume);
    savedClip = nullptr;
    currentMusicClip = clip;
    musicAudioSource->SetClip(clip);
    musicAudioSource->SetPosition(0);
    musicAudioSource->Play();
}

void AudioManager::PlayMenuMusic() {
    const std::string menu = "sfx://music/menu";
    const bool isOn = musicAudioSource->IsPlaying() || fadingIn;
    if (!isOn || currentMusicClip != Find(menu)) PlayMusic(menu);
}

void AudioManager::PlayTemporaryMusic(const std::string& clipName) {
    if (!Find(clipName)) return PlayMusic(clipName);
    FinishFades();
    const Ref<AudioClip> before = musicAudioSource->Clip();
    savedTime = musicAudioSource->Position();
    savedClipWasPlaying = musicAudioSource->IsPlaying();
    PlayMusic(clipName);
    savedClip = before;
}

void AudioManager::StopTemporaryMusic() {
    if (!savedClip) return;
    if (savedClipWasPlaying)
        FadeInMusic(savedClip, 4);
    else
        musicAudioSource->SetClip(savedClip);
    musicAudioSource->SetPosition(savedTime);
    currentMusicClip = std::exchange(savedClip, nullptr);
}

void AudioManager::SwitchMusic(const AudioSwitchModel& model) {
    const Ref<AudioClip> current = Find(model.currentClipName), next = Find(model.nextClipName);
    if (!next) return logger->Error("clip not found \"{0}\"", model.nextClipName);
    if (!musicAudioSource->IsPlaying()) {
        FinishFades();
        return GoOnWith(next);
    }
    if (!current || musicAudioSource->Clip()->name != current->name || !nextClip.empty()) return;
    nextClip = model.nextClipName;
    currentMusicClip = next;
    if (fadingIn) fadingIn->Stop();
    GetLastPlayTime(false);
    switching = Animate()
                    .Append(VolumeTo(0, model.time / 2))
                    .Call([this, next] {
                        GoOnWith(next);
                        nextClip.clear();
                    })
                    .Append(VolumeTo(defaultMusicVolume, model.time / 2));
}

// A fade still under way would later start its own piece, over the one that is asked for now.
void AudioManager::FinishFades() {
    if (switching) switching->Complete();
    if (!fadingIn) return;
    fadingIn->Stop();
    musicAudioSource->SetVolume(fadingInTo);
}

void AudioManager::GoOnWith(const Ref<AudioClip>& clip) {
    currentMusicClip = clip;
    musicAudioSource->SetClip(clip);
    SetTime();
    musicAudioSource->Play();
}

void AudioManager::Crossfade(const AudioSwitchModel& model) {
    const Ref<AudioClip> next = Find(model.nextClipName);
    if (!next) return logger->Error("clip not found \"{0}\"", model.nextClipName);
    isFadedOut = true;
    crossfade = Animate().Append(VolumeTo(0, model.time / 2));
    crossfade->Insert(model.time * 0.2f, [this, next] { PlayEffectClip(next); });
}

Tween AudioManager::VolumeTo(float volume, float seconds) {
    return To<&AudioSource::Volume, &AudioSource::SetVolume>(*musicAudioSource, volume, seconds);
}

void AudioManager::PauseMusic(const AudioPauseModel& model) {
    if (model.pausedClipName.empty()) FinishFades();
    currentMusicClip = musicAudioSource->Clip();
    if (!currentMusicClip) return;
    if (!model.pausedClipName.empty()) {
        const Ref<AudioClip> wanted = Find(model.pausedClipName);
        if (!wanted || wanted->name != currentMusicClip->name) return;
    }
    GetLastPlayTime(model.willStartFromZero);
    musicAudioSource->Stop();
}

void AudioManager::ResumeMusic(float seconds) {
    if (currentMusicClip) FadeInMusic(currentMusicClip, seconds);
}

void AudioManager::ChangeMusicPitch(float factor) { musicAudioSource->SetPitch(factor); }

// One that is overtaken hands on the volume that it was on its way to.
void AudioManager::FadeInMusic(const Ref<AudioClip>& clip, float seconds) {
    const float volume = fadingIn ? fadingInTo : musicAudioSource->Volume();
    if (fadingIn) fadingIn->Stop();
    currentMusicClip = clip;
    fadingIn = Start(FadeIn(clip, seconds, volume));
}

Routine AudioManager::FadeIn(Ref<AudioClip> clip, float seconds, float volume) {
    fadingInTo = volume;
    co_await NextFrame();
    musicAudioSource->SetVolume(0);
    GoOnWith(clip);
    while (musicAudioSource->Volume() < volume) {
        co_await EndOfFrame();
        const float louder = musicAudioSource->Volume() + volume * node->stage.clock.seconds / seconds;
        musicAudioSource->SetVolume(std::min(volume, louder));
    }
}

// ---- where each piece has stopped ----

void AudioManager::GetLastPlayTime(bool fromZero) {
    if (!musicAudioSource->IsPlaying()) return;
    AudioClip& clip = *musicAudioSource->Clip();
    const float time = fromZero ? 0 : musicAudioSource->Position();
    const auto [known, isNew] = _lastPlayTimes.try_emplace(clip.name, time);
    if (!isNew) known->second = std::min(time, clip.Seconds() - 0.01f);
}

void AudioManager::SetTime() {
    const Ref<AudioClip>& clip = musicAudioSource->Clip();
    const auto known = _lastPlayTimes.find(clip->name);
    const float time = known == _lastPlayTimes.end() ? 0 : known->second;
    musicAudioSource->SetPosition(std::max(0.0f, std::min(time, clip->Seconds() - 1)));
}

}  // namespace Kelmo
