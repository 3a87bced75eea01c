// The button at the left of a header: it leads out of the mission, but in the running game it makes a pause.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo::App::Mission {

class LeaveOrPause : public BehaviourV2 {
    DESCRIBED
    void OnLaneChooserShow() { ShowPause(true); }
    void OnLaneChooserNextQuestion() { ShowPause(false); }
    void ShowPause(bool);

    Ref<Node> closeButton, pauseButton;
};

}  // namespace Kelmo::App::Mission
