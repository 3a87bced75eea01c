#pragma once

#include "core/engine.h"
#include "engine/drawing/color.h"
#include "engine/drawing/sprite.h"

namespace Kelmo {

// What a picture of this sprite is to be painted with: icons of one colour take the wanted one, while treasures,
// such as a coin, keep their own.
Color IconColor(const Ref<Sprite>&, Color wanted);

}  // namespace Kelmo
