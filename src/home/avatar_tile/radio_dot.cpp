#include "home/avatar_tile/radio_dot.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RadioDot, property<&T::spriteSelected, &T::spriteUnselected, &T::dimIsSelected, &T::dimUnSelected>())

void RadioDot::ApplyModel(bool isSelected) {
    node->Get<Picture>()->sprite = isSelected ? spriteSelected : spriteUnselected;
    const float width = isSelected ? dimIsSelected : dimUnSelected;
    node->preferred = {width, width};
}

}  // namespace Kelmo
