/*
 * Drops the first two characters and reads the next eight, so "0xFFC73BFF" is read as "FFC73BFF";
 * shorter text goes straight to the warning.
 */
#include "ui/images/color_converter.h"
#include "core/smart_logger.h"

namespace Kelmo {

Color ColorConverter::HexToColor(const std::string& hex) {
    constexpr std::size_t prefix = 2, digits = 8;
    if (hex.size() >= prefix + digits)
        if (const auto color = ColorFromHex(std::string_view(hex).substr(prefix, digits))) return *color;
    SmartLogger::GetLogger<ColorConverter>().Warning("\"{0}\" is not a colour", hex);
    return {0, 0, 0, 0};
}

}  // namespace Kelmo
