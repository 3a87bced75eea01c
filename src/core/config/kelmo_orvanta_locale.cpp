#include "core/config/kelmo_orvanta_locale.h"

#include "engine/crypto/crypto.h"

namespace Kelmo {

DESCRIBE(UrlPaths, json<&T::urlLogin, &T::urlAPI, &T::urlWSS, &T::urlException>())
DESCRIBE(KelmoOrvantaLocale,
    json<&T::isStaging, &T::urlPaths, &T::urlStagingPaths, &T::timeoutEnabled, &T::networkCheckURL>(),
    json<&T::cultureString, &T::languageAsset, &T::clientSecret>())

KelmoOrvantaLocale::KelmoOrvantaLocale(const Resources& resources, const std::string& name,
                                       const Ref<BuildSettings>& settings)
    : settings(settings) {
    resources.Fill(*this, name);
}

const std::string& KelmoOrvantaLocale::CLIENT_SECRET() const {
    return clientSecret.empty() ? settings->ClientSecret(isStaging) : clientSecret;
}

std::string KelmoOrvantaLocale::ComputeHash(const std::string& text) const {
    return Engine::ToUrlBase64(Engine::Md5(text + CLIENT_SECRET())).substr(0, 8);
}

}  // namespace Kelmo
