#include "ui/effects/layout_group_button_bevel.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LayoutGroupButtonBevel, accessors<&T::OriginalPadding, &T::SetPadding>("padding"), extends<Row>())

void LayoutGroupButtonBevel::SetBevelDistance(float distance) {
    bevelDistance = static_cast<int>(distance);
    SetPadding(originalPadding);
}

void LayoutGroupButtonBevel::SetPadding(Edges original) {
    padding = originalPadding = original;
    padding.top -= BevelDistance();
}

}  // namespace Kelmo
