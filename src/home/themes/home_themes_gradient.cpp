#include "home/themes/home_themes_gradient.h"

namespace Kelmo::HomeThemesGradient {

static bool AreClose(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b)); }

HSL RGBToHSL(Color color) {
    const auto [r, g, b, alpha] = color;
    const auto [least, most] = std::minmax({r, g, b});
    const float l = (most + least) / 2, range = most - least;
    if (AreClose(most, least)) return {0, 0, l};
    const float sixths = AreClose(r, most)   ? (g - b) / range + (g < b ? 6 : 0)
                         : AreClose(g, most) ? (b - r) / range + 2
                                             : (r - g) / range + 4;
    return {sixths / 6, range / (l > 0.5f ? 2 - most - least : most + least), l};
}

static float ChannelAt(float low, float high, float hue) {
    hue -= std::floor(hue);
    if (hue < 1.0f / 6) return low + (high - low) * 6 * hue;
    if (hue < 1.0f / 2) return high;
    if (hue < 2.0f / 3) return low + (high - low) * (2.0f / 3 - hue) * 6;
    return low;
}

Color HSLToRGB(HSL color) {
    const auto [h, s, l] = color;
    const float high = l < 0.5f ? l * (1 + s) : l + s - l * s, low = 2 * l - high;
    return {ChannelAt(low, high, h + 1.0f / 3), ChannelAt(low, high, h), ChannelAt(low, high, h - 1.0f / 3), 1};
}

std::vector<Color> GenerateGradientColors(Color base, std::size_t numberOfColors, float saturationStep,
                                          float lightnessStep) {
    std::vector<Color> colors;
    for (HSL color = RGBToHSL(base); colors.size() < numberOfColors; colors.push_back(HSLToRGB(color))) {
        color.s = std::max(0.0f, color.s * (1 - saturationStep));
        color.l = std::max(0.0f, color.l * (1 - lightnessStep));
    }
    return colors;
}

}  // namespace Kelmo::HomeThemesGradient
