#include "core/i18n/babel.h"

namespace Kelmo {

DESCRIBE(Babel, constructor<T, Ref<ILocaleManager>, Ref<ITranslationProvider>>(), singleton())

Babel::Babel(const Ref<ILocaleManager>& localeManager, const Ref<ITranslationProvider>& translationProvider)
    : localeManager(localeManager), translationProvider(translationProvider) {
    instance = this;
}

Babel::~Babel() {
    if (instance == this) instance = nullptr;
}

std::string Babel::GetText(std::string_view english) const {
    const Ref<LanguageAsset> translations = translationProvider->GetTranslations(localeManager->Locale());
    return std::string(translations ? translations->GetTranslation(english) : english);
}

std::string Babel::GetTextStatic(std::string_view english) {
    return instance ? instance->GetText(english) : std::string(english);
}

}  // namespace Kelmo
