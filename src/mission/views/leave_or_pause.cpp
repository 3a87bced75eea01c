#include "mission/views/leave_or_pause.h"
#include "core/signals/game_signals.h"
#include "engine/scene/setting.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(LeaveOrPause,
    child<&T::closeButton>(),
    child<&T::pauseButton>(),
    on<&T::OnLaneChooserShow>(GameSignals::cmd_lane_chooser_question_proxy_show),
    on<&T::OnLaneChooserNextQuestion>(GameSignals::cmd_lane_chooser_next),
    on<&T::OnRunEnded>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected))

void LeaveOrPause::ShowPause(bool on) {
    closeButton->node->SetActive(!on);
    pauseButton->node->SetActive(on);
}

// From now on, its result leads on.
void LeaveOrPause::OnRunEnded() { pauseButton->node->SetActive(false); }

bool LeaveOrPause::CloseFirst() {
    for (const Ref<CommandButton>& button : {closeButton, pauseButton})
        if (button->node->IsSwitchedOn()) return TapIfPossible(*button);
    return true;
}

bool LeaveOrPause::TapIfPossible(CommandButton& button) {
    const Ref<Node> top = node->stage.TopmostAt(button.node->Bounds().Centre());
    const bool isPossible = top && top->GetAbove<CommandButton>().Get() == &button;
    if (isPossible) button.WhenClicked();
    return isPossible;
}

}  // namespace Kelmo::App::Mission
