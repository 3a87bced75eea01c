/*
 * Describes the component to the engine, with nothing to bind.
 */
#include "minigames/feeder/kitchen/food_item.h"

#include "engine/objects/describe.h"

namespace Kelmo {

DESCRIBE(FoodItem)

}  // namespace Kelmo
