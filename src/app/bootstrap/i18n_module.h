// Serves the addresses and translations of the current language. A build may carry the document
// "LocaleConfigurationOverride", which leads the app to other servers.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/kelmo_orvanta_locale.h"
#include "core/config/locale_configuration.h"
#include "core/i18n/babel.h"

namespace Kelmo {

class i18nModule : public BehaviourV2, public ILocaleConfiguration, public ITranslationProvider {
    DESCRIBED
public:
    std::string URL_LOGIN() const override { return Choose(urlLogin, currentConfig->URL_LOGIN()); }
    std::string URL_API() const override { return Choose(urlAPI, currentConfig->URL_API()); }
    std::string URL_WSS() const override { return Choose(urlWSS, currentConfig->URL_WSS()); }
    std::string URL_EXCEPTION() const override { return currentConfig->URL_EXCEPTION(); }
    std::string NETWORK_CHECK_URL() const override { return currentConfig->networkCheckURL; }
    std::string CLIENT_ID() const override { return Choose(clientID, settings->ClientId(isStaging)); }
    std::string CLIENT_SECRET() const override { return Choose(clientSecret, settings->ClientSecret(isStaging)); }
    bool TimeoutEnabled() const override { return currentConfig->timeoutEnabled; }
    std::string CurrentCulture() const override { return currentConfig->cultureString; }
    std::string ComputeHash(const std::string& text) const override { return currentConfig->ComputeHash(text); }

    Ref<LanguageAsset> GetTranslations(KelmoLocale) override;

private:
    void AfterAwake() override;
    void ReadOverride();
    void WhenLocaleChanged(const KelmoLocale&);
    const Ref<KelmoOrvantaLocale>& ConfigOf(KelmoLocale) const;
    static const std::string& Choose(const std::string& ours, const std::string& usual) {
        return ours.empty() ? usual : ours;
    }

    Ref<ILocaleManager> ProvideLocaleManager(Ref<LocaleManager> manager) { return manager; }
    Ref<ITranslationProvider> ProvideTranslations() { return Ref<i18nModule>(*this); }
    Ref<ILocaleConfiguration> ProvideConfiguration() { return Ref<i18nModule>(*this); }

    Ref<Resources> resources;
    Ref<BuildSettings> settings;
    Ref<KelmoOrvantaLocale> nl, pl, de;
    Ref<KelmoOrvantaLocale> currentConfig;  // Dutch until a language has been chosen
    std::map<std::string, Ref<LanguageAsset>> languageAssets;  // each is read when its first text is asked for
    bool isStaging = false;
    std::string urlLogin, urlAPI, urlWSS, clientID, clientSecret;
};

}  // namespace Kelmo
