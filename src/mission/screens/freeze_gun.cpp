#include "mission/screens/freeze_gun.h"
#include "core/signals/game_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FreezeGun,
    on<&T::Freeze>(GameSignals::cmd_freeze_gun_freeze),
    on<&T::Unfreeze>(GameSignals::cmd_freeze_gun_unfreeze),
    on<&T::SetColor>(GameSignals::cmd_freeze_gun_set_color))

void FreezeGun::AfterAwake() {
    blocker = node->Get<Graphic>();
    Unfreeze();
}

}  // namespace Kelmo::App::Mission
