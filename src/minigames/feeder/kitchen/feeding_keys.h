// Feeding without a finger: the arrow keys pick a cake, and 1, 2 or 3 give it to the monster in that place.
#pragma once

#include "minigames/feeder/kitchen/monster_handler.h"

namespace Kelmo {

class FeedingKeys : public Component {
    DESCRIBED
    void OnUpdate(float) override;
    void PickCake(int step);
    void Feed(std::size_t monster);

    Ref<PairingChannel> pairingChannel;
    Ref<MonsterHandler> monsters;
    Ref<Node> table;
};

}  // namespace Kelmo
