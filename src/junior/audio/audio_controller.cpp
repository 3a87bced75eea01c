#include "junior/audio/audio_controller.h"
#include "core/platform/platform.h"

namespace Kelmo::Junior {

static constexpr const char* musicKey = "MusicOn";
static constexpr float musicOnLevel = -18, musicOffLevel = -80;  // decibels

static Ref<Node> NodeOf(const Component* target) { return target && target->node ? Ref<Node>(*target->node) : nullptr; }

void AudioController::PlaySFX(const Component* target, const Ref<AudioClip>& clip, OnEnded onEnded, bool loop) {
    Play(target, clip, EAudioType::SFX, std::move(onEnded), loop, EAudioPriorityType::Standard);
}

void AudioController::PlayMusic(const Component* target, const Ref<AudioClip>& clip, OnEnded onEnded, bool loop) {
    Play(target, clip, EAudioType::Music, std::move(onEnded), loop, EAudioPriorityType::Standard);
}

void AudioController::PlayVoice(const Component* target, const Ref<AudioClip>& clip, OnEnded onEnded,
                                EAudioPriorityType priority) {
    Play(target, clip, EAudioType::Voice, std::move(onEnded), false, priority);
}

void AudioController::Play(const Component* target, const Ref<AudioClip>& clip, EAudioType type, OnEnded onEnded,
                           bool loop, EAudioPriorityType priority) {
    if (clip) OnAudioRequested({clip, type, NodeOf(target), loop, std::move(onEnded), priority});
}

void AudioController::StopSpecificAudio(const Component* target, const Ref<AudioClip>& clip, EAudioType type) {
    OnSpecificAudioStopRequested({.clip = clip, .type = type, .target = NodeOf(target)});
}

void AudioController::StopAllAudio() {
    OnStopAudioRequested();
    StopBackgroundMusic();  // last, as whoever has played in its place gives way to it
}

Routine AudioController::WaitForSilence() const {
    while (isVoiceLinePlaying) co_await NextFrame();
}

Routine AudioController::WaitToSpeak(EAudioPriorityType priority) const {
    while (!CanInterrupt(priority)) co_await NextFrame();
}

void AudioController::StartBackgroundMusic() {
    stage.Shared<Speaker>().SetLevel(music, IsBackgroundMusicOn() ? musicOnLevel : musicOffLevel);
}

void AudioController::StopBackgroundMusic() { stage.Shared<Speaker>().SetLevel(music, musicOffLevel); }

void AudioController::ToggleBackgroundMusic() {
    stage.Shared<Platform>().preferences->Set(musicKey, IsBackgroundMusicOn() ? 0 : 1);
    StartBackgroundMusic();
}

bool AudioController::IsBackgroundMusicOn() const {
    return stage.Shared<Platform>().preferences->Int(musicKey, 1) == 1;
}

}  // namespace Kelmo::Junior
