// Puts its node into another one, which differs with the shape of the screen:
//
//     field: typed_field
//         StandsIn place=belowCard | wide place=onCard
#pragma once

#include "engine/scene/node.h"

namespace Kelmo {

using namespace Engine;

class StandsIn : public Component {
    DESCRIBED
    Ref<Node> Place() const { return place; }
    void SetPlace(const Ref<Node>&);

    Ref<Node> place;
};

}  // namespace Kelmo
