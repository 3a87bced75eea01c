#include "mission/session/mission_endscreen_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionEndscreenModel)

}  // namespace Kelmo::App::Mission
