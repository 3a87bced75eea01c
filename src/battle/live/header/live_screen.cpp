#include "battle/live/header/live_screen.h"

#include "engine/objects/random.h"

namespace Kelmo::App::LiveBattle {

void Lean(Node& picture) { picture.rotation.z = static_cast<float>(Random::Below(10) - 5); }

}  // namespace Kelmo::App::LiveBattle
