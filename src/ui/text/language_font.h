// Fonts that follow the language of the app.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/locale.h"
#include "engine/text/fonts.h"
#include "engine/text/text.h"

namespace Kelmo {

// Gives its text the font of the template back whenever the language changes.
class LanguageFont : public BehaviourV2 {
    DESCRIBED
public:
    bool reloadFontOnLocaleChange = true;
    void OnLocale(const KelmoLocale&);

private:
    void AfterAwake() override;

    Ref<Text> text;  // that of its own node, unless told otherwise
    Ref<Font> originalFont;
};

// Chinese needs a font of its own, which the app has only where one is installed with it.
class ChineseFontLoader : public Object {
    DESCRIBED
public:
    static constexpr std::string_view FONT_DIR = "Fonts/Yuanti/Yuanti";

    Ref<Font> GetCorrespondingFont(Fonts&) const;  // null, and a warning, when there is none
    Routine LoadResourceAsync(Fonts&) const;       // in a frame of its own, ahead of the first text that needs it
};

}  // namespace Kelmo
