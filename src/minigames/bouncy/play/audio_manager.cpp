#include "minigames/bouncy/play/audio_manager.h"

#include "engine/scene/setting.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsAudioManager,
    child<&T::musicLayers>("band"),
    child<&T::audioSourceSfx>("question_sound"),
    child<&T::answeringSfxAudioSource>("answer_sound"),
    child<&T::endGameSource>("last_chord"),
    property<&T::bouncySumsChannel, &T::audioBpm>(),
    property<&T::questionClip, &T::slowDownClip, &T::endGameClip, &T::correctAnsweredClips>())

void BouncySumsAudioManager::OnCreated() {
    audioSourceSfx->SetClip(questionClip);
    endGameSource->SetClip(endGameClip);
    BouncySumsChannel& channel = *bouncySumsChannel;
    channel.StartGame.Add(*this, [this](const BouncySumsGameModel& model) { AdjustPitch(model.bpm); });
    channel.ShowQuestion.Add(*this, [this](const BouncySumsQuestion&) { beatsPlayed = 0; });
    channel.Beat.Add(*this, [this](const BeatInfo& beat) { OnBeat(beat); });
    channel.QuestionAnswered.Add(*this, [this](const BouncySumsQuestion&) { OnQuestionAnswered(); });
    channel.SlowDownChange.Add(*this, [this](bool on) { OnSlowDownChange(on); });
    channel.GameEnded.Add(*this, [this] { OnGameEnded(); });
    channel.GameLeft.Add(*this, [this] { StopMusic(); });
}

void BouncySumsAudioManager::OnBeat(const BeatInfo& beat) {
    AdjustPitch(beat.Bpm);
    const float position = static_cast<float>(beatsPlayed) * 60 / audioBpm + beat.late * musicLayers->Pitch();
    if (beatsPlayed++ > 0) return musicLayers->KeepTime(position);
    audioSourceSfx->Play();
    musicLayers->SetHeardLayers(bouncySumsChannel->Streak + 1);
    musicLayers->Play(position);
}

void BouncySumsAudioManager::AdjustPitch(float tempo) {
    const float pitch = tempo / audioBpm;
    musicLayers->SetPitch(pitch);
    for (const Ref<AudioSource>& source : {audioSourceSfx, answeringSfxAudioSource, endGameSource})
        source->SetPitch(pitch);
}

void BouncySumsAudioManager::OnQuestionAnswered() {
    const int last = static_cast<int>(correctAnsweredClips.size()) - 1;
    if (last >= 0) answeringSfxAudioSource->PlayOnce(correctAnsweredClips[std::min(bouncySumsChannel->Streak, last)]);
}

void BouncySumsAudioManager::OnSlowDownChange(bool on) {
    if (on) answeringSfxAudioSource->PlayOnce(slowDownClip);
}

void BouncySumsAudioManager::OnGameEnded() {
    StopMusic();
    endGameSource->Play();
}

void BouncySumsAudioManager::StopMusic() {
    audioSourceSfx->Stop();
    musicLayers->Stop();
}

}  // namespace Kelmo::BouncySums
