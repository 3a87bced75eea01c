// A game from its start to its end: takes the digits, and tells the channel what they come to.
#pragma once

#include "engine/animation/particle_system.h"
#include "engine/text/text.h"
#include "minigames/bouncy/play/numpad.h"
#include "minigames/bouncy/rules/channel.h"
#include "ui/widgets/kelmo_progress_bar.h"

namespace Kelmo::BouncySums {

class BouncySumsGameLayout : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BouncySumsGameModel>&);  // the game begins half a second later

private:
    void AfterAwake() override;
    void OnDisabled() override { bouncySumsChannel->OnGameLeft(); }

    void OnBeat();
    void ShowTime(float share);
    void OnInputPressed(int digit);
    void OnQuestionAnswered(const BouncySumsQuestion&);
    void OnGameEnded();

    Ref<Preferences> preferences;
    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<NumpadChannel> numpadChannel;
    Ref<Text> text;
    Ref<ParticleSystem> particles;
    Ref<Numpad> numpad;
    Ref<KelmoProgressBar> progressBar;  // of the time, in a template without the header
    Ref<Sequence> startGameDelay;
};

}  // namespace Kelmo::BouncySums
