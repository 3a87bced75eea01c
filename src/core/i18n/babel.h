// Translates the app's own texts, which are written in English where they are used:
//
//     label->text = babel->GetText("You have {0} coins", coins);
#pragma once

#include "core/i18n/language_asset.h"
#include "core/i18n/locale_manager.h"

namespace Kelmo {

class ITranslationProvider {
public:
    virtual ~ITranslationProvider() = default;
    virtual Ref<LanguageAsset> GetTranslations(KelmoLocale) = 0;  // null when there are none
};

class Babel : public Object {
    DESCRIBED
public:
    Babel(const Ref<ILocaleManager>&, const Ref<ITranslationProvider>&);
    ~Babel() override;

    // A text that has no translation stays English.
    std::string GetText(std::string_view english) const;
    template <class... Values>
    std::string GetText(std::string_view english, const Values&... values) const {
        return FormatText(GetText(english), values...);
    }
    static std::string GetTextStatic(std::string_view english);  // for code that is given no Babel

private:
    static inline const Babel* instance = nullptr;

    Ref<ILocaleManager> localeManager;
    Ref<ITranslationProvider> translationProvider;
};

}  // namespace Kelmo
