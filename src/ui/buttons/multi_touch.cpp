#include "ui/buttons/multi_touch.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(MultiTouch)

struct MultiTouchUsers {
    int count = 0;
    bool wasOn = false;  // before the first of them
};

// A question and the keyboard may both want it, and leave in any order.
void MultiTouch::Count(int more) {
    MultiTouchUsers& users = node->stage.Shared<MultiTouchUsers>();
    bool& isOn = node->stage.pointers.multiTouch;
    if (users.count == 0) users.wasOn = isOn;
    users.count += more;
    isOn = users.count > 0 || users.wasOn;
}

}  // namespace Kelmo
