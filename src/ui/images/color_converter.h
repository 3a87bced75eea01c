// Colours as the server writes them: 0xFFC73BFF.
#pragma once

#include "core/engine.h"
#include "engine/drawing/color.h"

#include <string>

namespace Kelmo {

class ColorConverter {
public:
    static Color HexToColor(const std::string& hex);  // transparent, and a warning, when it is none
};

}  // namespace Kelmo
