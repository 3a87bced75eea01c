// From a record of the catalogue to a living node. For the ElementMapperController, through which all others go.
#pragma once

#include "junior/catalogue/element_catalogue.h"
#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

Ref<ElementBehaviourManager> AssembleElement(const ElementTemplate&, Node& world, Vec3 position);

}  // namespace Kelmo::Junior
