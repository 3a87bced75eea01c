#include "mission/views/leave_or_pause.h"
#include "core/signals/game_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(LeaveOrPause,
    child<&T::closeButton>(),
    child<&T::pauseButton>(),
    on<&T::OnLaneChooserShow>(GameSignals::cmd_lane_chooser_question_proxy_show),
    on<&T::OnLaneChooserNextQuestion>(GameSignals::cmd_lane_chooser_next))

void LeaveOrPause::ShowPause(bool on) {
    closeButton->SetActive(!on);
    pauseButton->SetActive(on);
}

}  // namespace Kelmo::App::Mission
