#include "ui/skins/font_set.h"
#include "core/smart_logger.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(FontSet, json<&T::mainBold, &T::mainRegular, &T::mainNormal>())

std::string FontSet::operator[](std::string_view name) const {
    if (const auto font = FindValueIgnoringCase<EKelmoFonts>(name)) return Get(*font);
    SmartLogger::GetLogger<FontSet>().Error("Could not find type \"{0}\" in the Kelmo fonts in \"{0}\"", name);
    return {};
}

// Widgets have short texts, which all stand in the bold font.
std::string FontSet::Get(EKelmoFonts font) const {
    if (!NameOf(font).empty()) return mainBold;
    SmartLogger::GetLogger<FontSet>().Error("Couldn't find \"{0}\" in the dictionary", font);
    return {};
}

}  // namespace Kelmo
