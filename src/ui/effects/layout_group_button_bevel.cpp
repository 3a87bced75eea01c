#include "ui/effects/layout_group_button_bevel.h"

namespace Kelmo {

DESCRIBE(LayoutGroupButtonBevel, extends<Row>())

void LayoutGroupButtonBevel::SetBevelDistance(float distance) {
    bevelDistance = static_cast<int>(distance);
    if (!originalPadding) originalPadding = padding;
    padding = *originalPadding;
    padding.top -= BevelDistance();
}

}  // namespace Kelmo
