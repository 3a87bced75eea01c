/*
 * Puts a text's starting font back when the locale changes, and loads the Chinese font where there
 * is one.
 */
#include "ui/text/language_font.h"
#include "core/signals/locale_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LanguageFont,
    property<&T::text, &T::reloadFontOnLocaleChange>(),
    on<&T::OnLocale>(LocaleSignals::model_CurrentLocale))
DESCRIBE(ChineseFontLoader, singleton())

void LanguageFont::AfterAwake() {
    if (!text) text = node->Get<Text>();
    // Remembered once, so a font set later by other code gives way to this one at the next change
    // of locale.
    if (text) originalFont = text->style.font;
}

void LanguageFont::OnLocale(const KelmoLocale& locale) {
    const bool isWanted = locale != KelmoLocale::Unknown && reloadFontOnLocaleChange;
    if (isWanted && originalFont && text) text->style.font = originalFont;
}

Ref<Font> ChineseFontLoader::GetCorrespondingFont(Fonts& fonts) const {
    try {
        return fonts.Find(std::string(FONT_DIR));
    } catch (const std::invalid_argument&) {
        SmartLogger::GetLogger<ChineseFontLoader>().Warning("multilanguage.LanguageFont: Font could not be loaded");
        return {};
    }
}

// This object and fonts are held by reference across the wait, so both must outlive it. The font
// returned is dropped: the call is made for the loading alone.
Routine ChineseFontLoader::LoadResourceAsync(Fonts& fonts) const {
    co_await NextFrame();
    GetCorrespondingFont(fonts);
}

}  // namespace Kelmo
