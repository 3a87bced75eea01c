// Shows how much of a game's time has passed, and its tempo. Ends a game whose child is stuck when the time is up.
#pragma once

#include "minigames/bouncy/rules/channel.h"
#include "mission/views/card_mission_headers.h"

namespace Kelmo::BouncySums {

class BouncySumsProgressBar : public Component {
    DESCRIBED
    static constexpr float CountdownTime = 2;

    void OnCreated() override;
    void OnEnabled() override { ResetProgressBar(); }
    void UpdateProgress();
    void ResetProgressBar();

    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<App::Mission::ContinuousProgressHeader> header;
    Ref<SkinModel> seaSkinModel;
    Ref<Sequence> endTimer;
};

}  // namespace Kelmo::BouncySums
