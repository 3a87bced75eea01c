#include "mission/screens/freeze_gun.h"
#include "app/signals/mission_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FreezeGun,
    on<&T::Freeze>(MissionSignals::cmd_freeze_gun_freeze),
    on<&T::Unfreeze>(MissionSignals::cmd_freeze_gun_unfreeze),
    on<&T::SetColor>(MissionSignals::cmd_freeze_gun_set_color))

void FreezeGun::AfterAwake() {
    blocker = node->Get<Graphic>();
    Unfreeze();
}

}  // namespace Kelmo::App::Mission
