/*
 * Describes both shared types as assets; their code is in the header.
 */
#include "minigames/runner/game/runner_assets.h"

namespace Kelmo::Runner {

DESCRIBE(RunnerGameManager, extends<Asset>())
DESCRIBE(RunnerGameData, extends<Asset>())

}  // namespace Kelmo::Runner
