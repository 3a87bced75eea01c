#include "home/tiles/multiplayer_grid.h"
#include "core/signals/home_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MultiplayerGrid,
    child<&T::live_battle>(), child<&T::splash_battle>(),
    on<&T::WhenOrdered>(HomeSignals::model_special_mission_priority_ordering))

void MultiplayerGrid::WhenOrdered(const Json& names) {
    std::size_t index = 0;
    for (const Json& name : names) {
        const Ref<Node> panel = name == "live_battle" ? live_battle : name == "splash_battle" ? splash_battle : nullptr;
        if (!panel) continue;
        logger->Info("mission: {0}, index: {1}", name.get<std::string>(), index);
        panel->SetOrder(index++);
    }
}

}  // namespace Kelmo::App::Mission
