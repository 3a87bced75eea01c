#include "engine/drawing/color.h"

#include <charconv>

namespace Engine {

std::optional<Color> ColorFromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), value, 16);
    if (error != std::errc() || end != text.end() || (text.size() != 6 && text.size() != 8)) return {};
    if (text.size() == 6) value = value << 8 | 0xFF;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace Engine
