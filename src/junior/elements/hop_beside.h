// Keeps elements in sight: tells who is, and gets one out of the way of another, where either would hide the other.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// So much of it is in the window, and its middle not behind a button. Of a foot or an ear, nobody would say that its
// owner is there.
bool IsInSight(const ElementBehaviourManager&, float share = 0.5f);

// To a side of `other` that has land, if possible where nobody stands; null where neither has any, and for one who is
// too far off to hide anything.
Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other);

// Behind something that covers more than half of it, where nobody would look for it.
bool WouldBeHidden(const ElementBehaviourManager&, Vec3 place);

// Hops beside what hides it; null where nothing does, or where there is no land.
Ref<Sequence> ComeIntoSight(ElementBehaviourManager& hopper);

// And for all that stands behind this one, which is new there.
void ShowWhatIsBehind(const ElementBehaviourManager& newcomer);

// Signs are there to be read: whoever has come by itself and stands before one makes room.
void LeaveSignsReadable(ElementBehaviourManager& hopper);
void ClearSign(const ElementBehaviourManager& sign);  // likewise, for all who stand there

Ref<ElementBehaviourManager> BearerOf(const ElementBehaviourManager&);  // who wears or holds it, if anybody does

// On the ground. What is worn or held would lie behind who has it, and so it is that one's feet.
Vec3 PlaceInSight(const ElementBehaviourManager&);

}  // namespace Kelmo::Junior
