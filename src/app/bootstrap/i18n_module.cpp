#include "app/bootstrap/i18n_module.h"
#include "core/signals/locale_signals.h"

namespace Kelmo {

DESCRIBE(i18nModule,
    singletonModule(),
    inject<&T::resources, &T::settings>(),
    providesSingleton<&T::ProvideLocaleManager>(),
    providesSingleton<&T::ProvideTranslations>(),
    providesSingleton<&T::ProvideConfiguration>(),
    on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale))

void i18nModule::AfterAwake() {
    nl = Make<KelmoOrvantaLocale>(*resources, "locale-nl", settings);
    pl = Make<KelmoOrvantaLocale>(*resources, "locale-pl", settings);
    de = Make<KelmoOrvantaLocale>(*resources, "locale-de", settings);
    ReadOverride();
    currentConfig = nl;
    currentConfig->isStaging = isStaging;
    graph->RegisterModule(Ref<Object>(*this));
}

void i18nModule::ReadOverride() try {
    const std::optional<Json> json = resources->Document("LocaleConfigurationOverride");
    if (!json || !json->is_object()) return;
    isStaging = ValueAt(*json, "IS_STAGING", false);
    urlLogin = ValueAt<std::string>(*json, "URL_LOGIN");
    urlAPI = ValueAt<std::string>(*json, "URL_API");
    urlWSS = ValueAt<std::string>(*json, "URL_WSS");
    clientID = ValueAt<std::string>(*json, "CLIENT_ID");
    clientSecret = ValueAt<std::string>(*json, "CLIENT_SECRET");
} catch (const std::exception& error) {
    logger->Error("LocaleConfigurationOverride: {0}", error.what());
}

const Ref<KelmoOrvantaLocale>& i18nModule::ConfigOf(KelmoLocale locale) const {
    if (locale == KelmoLocale::pl_PL) return pl;
    return locale == KelmoLocale::de_DE ? de : nl;
}

void i18nModule::WhenLocaleChanged(const KelmoLocale& locale) {
    currentConfig = ConfigOf(locale);
    currentConfig->isStaging = isStaging;
}

Ref<LanguageAsset> i18nModule::GetTranslations(KelmoLocale locale) {
    const std::string& name = ConfigOf(locale)->languageAsset;
    const auto [known, isNew] = languageAssets.try_emplace(name);
    if (isNew) known->second = LanguageAsset::Load(*resources, name + ".po");
    if (isNew && !known->second) logger->Error("There are no translations {0}.po", name);
    return known->second;
}

}  // namespace Kelmo
