#include "mission/session/chest_reward_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChestRewardModel, json<&T::coins, &T::runner, &T::climber>(), tells<&T::ProvideSpec>())

void ChestRewardModel::OnBeforeModelize() {
    coins = 0;
    runner = climber = nullptr;
}

// A game displaces coins, and two games each other.
void ChestRewardModel::OnModelized(const Json&) {
    const int rewards = (coins > 0) + bool(runner) + bool(climber);
    if (rewards > 1) logger.Error("Chest reward response can not contain more than one reward!");
    if (IsMinigame()) coins = 0;
    if (runner && climber) runner = climber = nullptr;
}

}  // namespace Kelmo::App::Mission
