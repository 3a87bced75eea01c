#include "questions/display/multi_touch.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(MultiTouch)

void MultiTouch::OnEnabled() { wasOn = std::exchange(node->stage.pointers.multiTouch, true); }
void MultiTouch::OnDisabled() { node->stage.pointers.multiTouch = wasOn; }

}  // namespace Kelmo
