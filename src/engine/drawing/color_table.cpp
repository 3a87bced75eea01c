#include "engine/drawing/color_table.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(ColorTable, json<&T::colors>())

void Read(const Setting& setting, Color& target) {
    if (const auto color = ColorFromHex(setting.text)) {
        target = *color;
        return;
    }
    const Ref<ColorTable> table = AssetsFor(setting).Get<ColorTable>("palette");
    const auto found = table->colors.find(std::string(setting.text));
    if (found == table->colors.end())
        throw std::invalid_argument("\"" + std::string(setting.text) +
                                    "\" is neither a colour like 0B2545 nor in the palette");
    target = found->second;
}

void Read(const JsonValue& value, Color& target) {
    const auto color = value.json.is_string() ? ColorFromHex(value.json.get_ref<const std::string&>()) : std::nullopt;
    if (!color) value.Refuse("a colour");
    target = *color;
}

}  // namespace Engine
