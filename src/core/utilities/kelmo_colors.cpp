#include "core/utilities/kelmo_colors.h"
#include "engine/objects/console.h"

namespace Kelmo {

DESCRIBE(KelmoColors, extends<ColorTable>())

Color KelmoColors::GetColor(std::string_view name) const {
    const auto found = colors.find(std::string(name));
    if (found != colors.end()) return found->second;
    Console::Write({ConsoleKind::Error, FormatText("Color \"{0}\" not found", name)});
    return {1, 0, 1, 1};
}

Color KelmoColors::operator[](EKelmoColor name) const { return GetColor(NameOf(name)); }

}  // namespace Kelmo
