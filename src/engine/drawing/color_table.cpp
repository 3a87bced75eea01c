#include "engine/drawing/color_table.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(ColorTable, json<&T::colors>())

static std::optional<Color> ParseColor(std::string_view digits) {
    if (digits.starts_with('#')) digits.remove_prefix(1);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), value, 16);
    if (error != std::errc() || end != digits.end() || (digits.size() != 6 && digits.size() != 8)) return std::nullopt;
    if (digits.size() == 6) value = value << 8 | 0xFF;
    const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

void Read(const Setting& setting, Color& target) {
    if (const auto color = ParseColor(setting.text)) {
        target = *color;
        return;
    }
    const Ref<ColorTable> table = AssetsFor(setting).Get<ColorTable>("palette");
    const auto found = table->colors.find(std::string(setting.text));
    if (found == table->colors.end())
        throw std::invalid_argument("\"" + std::string(setting.text) + "\" is neither a colour like 0B2545 nor in the palette");
    target = found->second;
}

void Read(const JsonValue& value, Color& target) {
    const auto color = value.json.is_string() ? ParseColor(value.json.get_ref<const std::string&>()) : std::nullopt;
    if (!color) value.Refuse("a colour");
    target = *color;
}

}  // namespace Engine
