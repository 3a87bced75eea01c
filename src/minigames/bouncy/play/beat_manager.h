// The metronome of a game. Each speed-up raises its tempo by a semitone, which is what the music then rises by.
#pragma once

#include "core/behaviour_v2.h"
#include "minigames/bouncy/rules/channel.h"

namespace Kelmo::BouncySums {

class BeatManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr int SemintonesReduction = 2;  // a game begins this far below the end of the last one

private:
    void AfterAwake() override;
    void OnStartGame(const BouncySumsGameModel&);
    void OnQuestionAnswered(const BouncySumsQuestion&);
    void StopBeating();
    void SetBmp(const BouncySumsGameModel&);
    void AdjustBPM(int semitones) { bpm *= std::exp2(static_cast<float>(semitones) / 12); }
    Routine Beat();

    Ref<Preferences> preferences;
    Ref<BouncySumsChannel> gameChannel;
    Ref<RoutineJob> beating;
    float bpm = 0;
};

}  // namespace Kelmo::BouncySums
