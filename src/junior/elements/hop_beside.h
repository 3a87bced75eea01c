// Gets one element out of the way of another, where either would hide the other.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// To the nearer side of `other` that has land; null where neither has.
Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other);

}  // namespace Kelmo::Junior
