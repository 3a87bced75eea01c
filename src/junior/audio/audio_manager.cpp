#include "junior/audio/audio_manager.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(AudioManager, child<&T::voicePool>(), child<&T::sfxPool>(), child<&T::musicPool>())

static const char* GroupOf(EAudioType type) {
    if (type == EAudioType::SFX) return AudioController::sfx;
    return type == EAudioType::Voice ? AudioController::voice : AudioController::music;
}

void AudioManager::OnEnabled() {
    AudioController& audio = Use<AudioController>();
    audio.OnAudioRequested.Add(WhileOn(), [this](const AudioEvent& request) { Play(request); });
    audio.OnSpecificAudioStopRequested.Add(WhileOn(), [this](const AudioEvent& request) { StopSpecific(request); });
    audio.OnStopAudioRequested.Add(WhileOn(), [this] { StopAll(); });
}

// The timers end with it. A line that stayed on record would hold back all who wait for silence.
void AudioManager::OnDisabled() {
    activeSequences.clear();
    ForgetMainVoice();
}

void AudioManager::Play(const AudioEvent& request) {
    if (!request.clip) return;
    if (request.type == EAudioType::Voice && request.AudioPriorityType != EAudioPriorityType::Parallel)
        return PlayMainVoice(request);
    if (request.type == EAudioType::Music && musicPool->ActiveCount() > 0)
        ReleaseAudioSource(EAudioType::Music, musicPool->GetActive().front());
    if (request.type == EAudioType::SFX && request.target)  // a child that taps on and on must not pile up the noise
        ReleaseAudioSource(EAudioType::SFX, sfxPool->FindActiveByTarget(request.target, request.clip));
    StartSource(request);
}

void AudioManager::PlayMainVoice(const AudioEvent& line) {
    AudioController& audio = Use<AudioController>();
    if (!audio.CanInterrupt(line.AudioPriorityType)) return;
    ReleaseAudioSource(EAudioType::Voice, mainVoiceSource);
    mainVoiceSource = StartSource(line);
    audio.SetVoiceAudioEvent(line);
    audio.SetVoiceLinePlaying(true);
    audio.InvokeOnPlayVoice(mainVoiceSource);
}

Ref<AudioSource> AudioManager::StartSource(const AudioEvent& request) {
    AudioPoolManager& pool = PoolOf(request.type);
    const Ref<AudioSource> source = pool.GetFreeAudioSource();
    source->node->SetActive(true);
    source->SetGroup(GroupOf(request.type));
    source->SetLoops(request.isLoop);
    source->SetClip(request.clip);
    source->Play();
    pool.AddActive(source, request.target);
    if (!request.isLoop) {
        Sequence& timer = Animate(EndsWhen::SwitchedOff).Wait(request.clip->Seconds());
        activeSequences[source.Get()] = timer.Call([this, source, request] { OnEnded(source, request); });
    }
    return source;
}

// The callback may stop this sound or put another in its place, even on the same source.
void AudioManager::OnEnded(const Ref<AudioSource>& source, const AudioEvent& request) {
    const Ref<Sequence> timer = activeSequences[source.Get()];
    if (request.onEnded) Attempt(request.clip->name, request.onEnded);
    const auto running = activeSequences.find(source.Get());
    if (running != activeSequences.end() && running->second == timer) ReleaseAudioSource(request.type, source);
}

void AudioManager::StopSpecific(const AudioEvent& request) {
    for (const auto& source : PoolOf(request.type).FindAllActiveByClip(request.clip))
        ReleaseAudioSource(request.type, source);
}

void AudioManager::StopAll() {
    for (const EAudioType type : {EAudioType::Voice, EAudioType::SFX})
        for (const auto& source : PoolOf(type).GetActive()) ReleaseAudioSource(type, source);
    ForgetMainVoice();
}

void AudioManager::ReleaseAudioSource(EAudioType type, Ref<AudioSource> source) {
    if (!source) return;
    if (const auto timer = activeSequences.extract(source.Get()); timer && timer.mapped()) timer.mapped()->Stop();
    if (source == mainVoiceSource) ForgetMainVoice();
    PoolOf(type).Release(source);
}

void AudioManager::ForgetMainVoice() {
    mainVoiceSource = nullptr;
    Use<AudioController>().SetVoiceLinePlaying(false);
    Use<AudioController>().ClearAudioPriority();
}

AudioPoolManager& AudioManager::PoolOf(EAudioType type) const {
    if (type == EAudioType::SFX) return *sfxPool;
    return type == EAudioType::Voice ? *voicePool : *musicPool;
}

}  // namespace Kelmo::Junior
