#include "minigames/bouncy/rules/static_translations.h"

#include "core/i18n/babel.h"

namespace Kelmo::BouncySums::StaticTranslations {

// The plainest comes twice as often.
std::vector<std::string> Praise() {
    return {Babel::GetTextStatic("Nice effort!"),       Babel::GetTextStatic("Keep bouncing!"),
            Babel::GetTextStatic("Splashing success!"), Babel::GetTextStatic("Excellent dive!"),
            Babel::GetTextStatic("Amazing spring!"),    Babel::GetTextStatic("Fin-tastic job!"),
            Babel::GetTextStatic("Nice effort!")};
}

std::string SpeedUp() { return Babel::GetTextStatic("Speed up!"); }
std::string TimesSign() { return FormatText(Babel::GetTextStatic("{0}×{1}"), "", ""); }

void AddBouncySumsTranslations() {
    Praise();
    SpeedUp();
    TimesSign();
    Babel::GetTextStatic("Go on!");
}

}  // namespace Kelmo::BouncySums::StaticTranslations
