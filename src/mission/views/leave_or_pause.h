// The button at the left of a header: it leads out of the mission, but in the running game it makes a pause.
// The back key does the same as long as a finger could.
#pragma once

#include "core/behaviour_v2.h"
#include "navigation/closes_first.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo::App::Mission {

class LeaveOrPause : public BehaviourV2, public IClosesFirst {
    DESCRIBED
public:
    bool CloseFirst() override;

private:
    void OnLaneChooserShow() { ShowPause(true); }
    void OnLaneChooserNextQuestion() { ShowPause(false); }
    void OnRunEnded();
    void ShowPause(bool);
    bool TapIfPossible(CommandButton&);

    Ref<CommandButton> closeButton, pauseButton;
};

}  // namespace Kelmo::App::Mission
