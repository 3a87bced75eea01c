/*
 * Moves its node below each new place; an empty one leaves the parent unchanged.
 */
#include "ui/layout/stands_in.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(StandsIn, accessors<&T::Place, &T::SetPlace>("place"))

void StandsIn::SetPlace(const Ref<Node>& next) {
    place = next;
    if (place) node->SetParent(*place);
}

}  // namespace Kelmo
