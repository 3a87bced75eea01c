// Keeps elements in sight: gets one out of the way of another, where either would hide the other.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// To a side of `other` that has land, if possible where nobody stands; null where neither has any, and for one who is
// too far off to hide anything.
Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other);

// Behind something that covers more than half of it, where nobody would look for it.
bool WouldBeHidden(const ElementBehaviourManager&, Vec3 place);

// Hops beside what hides it, if anything does.
void ComeIntoSight(ElementBehaviourManager& hopper);

// And for all that stands behind this one, which is new there.
void ShowWhatIsBehind(const ElementBehaviourManager& newcomer);

// On the ground. What is worn or held would lie behind who has it, and so it is that one's feet.
Vec3 PlaceInSight(const ElementBehaviourManager&);

}  // namespace Kelmo::Junior
