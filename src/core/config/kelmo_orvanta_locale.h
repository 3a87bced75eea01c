// The servers and habits of one language.
#pragma once

#include "core/config/build_settings.h"

namespace Kelmo {

class UrlPaths : public Object {
    DESCRIBED
public:
    std::string urlLogin;
    std::string urlAPI;
    std::string urlWSS;
    std::string urlException;
};

class KelmoOrvantaLocale : public Object {
    DESCRIBED
public:
    KelmoOrvantaLocale(const Resources&, const std::string& name, const Ref<BuildSettings>&);

    bool isStaging = false;  // which set of addresses counts

    const std::string& URL_LOGIN() const { return Paths().urlLogin; }
    const std::string& URL_API() const { return Paths().urlAPI; }
    const std::string& URL_WSS() const { return Paths().urlWSS; }
    const std::string& URL_EXCEPTION() const { return Paths().urlException; }
    const std::string& CLIENT_SECRET() const;

    std::string networkCheckURL;  // empty: no check
    bool timeoutEnabled = false;
    std::string cultureString;  // "nl-NL", for numbers
    std::string languageAsset;  // its translations

    // The short proof under each answer that it comes from this app.
    std::string ComputeHash(const std::string& text) const;

private:
    const UrlPaths& Paths() const { return isStaging ? *urlStagingPaths : *urlPaths; }

    Ref<UrlPaths> urlPaths = Make<UrlPaths>();
    Ref<UrlPaths> urlStagingPaths = Make<UrlPaths>();
    std::string clientSecret;  // empty: that of the build
    const Ref<BuildSettings> settings;
};

}  // namespace Kelmo
