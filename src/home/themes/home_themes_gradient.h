// The colours of a pond that gets deeper row by row.
#pragma once

#include "core/engine.h"
#include "engine/drawing/color.h"

#include <vector>

namespace Kelmo::HomeThemesGradient {

struct HSL {
    float h = 0, s = 0, l = 0;  // each up to 1
};

HSL RGBToHSL(Color);
Color HSLToRGB(HSL);

// Each loses these shares of the one before; the first, of the base.
std::vector<Color> GenerateGradientColors(Color base, std::size_t numberOfColors, float saturationStep,
                                          float lightnessStep);

}  // namespace Kelmo::HomeThemesGradient
