// The panels of the two kinds of battles, in the order that the server wants.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

class MultiplayerGrid : public BehaviourV2 {
    DESCRIBED
    void WhenOrdered(const Json& names);

    Ref<Node> live_battle, splash_battle;
};

}  // namespace Kelmo::App::Mission
