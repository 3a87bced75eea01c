// The music of bouncy sums. It begins anew with each sum, at the pitch of the tempo, with a layer more for each right
// answer in a row.
#pragma once

#include "engine/sound/audio_source.h"
#include "engine/sound/layered_source.h"
#include "minigames/bouncy/rules/channel.h"

namespace Kelmo::BouncySums {

class BouncySumsAudioManager : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnBeat(const BeatInfo&);
    void OnQuestionAnswered();
    void OnSlowDownChange(bool on);
    void OnGameEnded();
    void StopMusic();
    void AdjustPitch(float tempo);

    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<LayeredSource> musicLayers;
    Ref<AudioSource> audioSourceSfx, answeringSfxAudioSource, endGameSource;
    Ref<AudioClip> questionClip, slowDownClip, endGameClip;
    std::vector<Ref<AudioClip>> correctAnsweredClips;  // by the streak
    float audioBpm = 110;                              // of the music as it was recorded

    int beatsPlayed = 0;  // since the music began; 0 when it is to begin with the next one
};

}  // namespace Kelmo::BouncySums
