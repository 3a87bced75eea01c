#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"

#include <charconv>

namespace Engine {

DESCRIBE(Graphic, extends<Component>(), property<&T::color, &T::catchesTouches>())

void Read(const Setting& setting, Color& target) {
    const std::string_view text = setting.text;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), value, 16);
    if (error != std::errc() || end != text.end() || (text.size() != 6 && text.size() != 8))
        throw std::invalid_argument("\"" + std::string(text) + "\" is not a colour like 0B2545");
    if (text.size() == 6) value = value << 8 | 0xFF;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    target = {part(24), part(16), part(8), part(0)};
}

}  // namespace Engine
