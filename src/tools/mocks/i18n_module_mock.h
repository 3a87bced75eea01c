// The locale of the test scenes: Dutch at first. Its servers are the listener on the same node and, for what is pushed,
// the test server.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "core/config/locale_configuration.h"
#include "core/i18n/locale_manager.h"
#include "tools/development/development_settings.h"

namespace Kelmo::TDD {

// Knows no server.
class LocaleConfigurationMock : public ILocaleConfiguration {
public:
    // Empty values hold until a derived class overrides them. i18nModuleMock does so for the
    // login, API, socket and client values, and keeps the rest as they are here.
    std::string URL_LOGIN() const override { return {}; }
    std::string URL_API() const override { return {}; }
    std::string URL_WSS() const override { return {}; }
    std::string URL_EXCEPTION() const override { return {}; }
    std::string NETWORK_CHECK_URL() const override { return {}; }
    std::string CLIENT_ID() const override { return {}; }
    std::string CLIENT_SECRET() const override { return {}; }
    bool TimeoutEnabled() const override { return false; }
    std::string CurrentCulture() const override { return "nl-NL"; }
    std::string ComputeHash(const std::string&) const override { return "mockhash"; }
};

class i18nModuleMock : public BehaviourV2, public ILocaleManager, public LocaleConfigurationMock {
    DESCRIBED

public:
    // The word is added without a slash, so mockServer must end with one: "/m0ck/" gives
    // "/m0ck/auth".
    std::string URL_LOGIN() const override { return mockServer + "auth"; }
    std::string URL_API() const override { return mockServer + "api"; }
    std::string URL_WSS() const override { return mockNode; }
    std::string CLIENT_ID() const override { return settings->mockClientId; }
    std::string CLIENT_SECRET() const override { return settings->mockClientSecret; }

    KelmoLocale Locale() const override { return _locale; }
    bool IsFirstTime() const override { return firstTime; }
    void ChangeLocale(KelmoLocale) override;

private:
    void AfterAwake() override;

    // Both providers return this component itself, so the locale and the addresses come from one
    // object.
    Ref<ILocaleManager> provideILocaleManager() { return Ref<i18nModuleMock>(*this); }
    Ref<ILocaleConfiguration> provideILocaleConfiguration() { return Ref<i18nModuleMock>(*this); }

    Ref<DevelopmentSettings> settings;
    Ref<IConfiguration> config;
    // Holds unless AfterAwake finds a LocalHttpListener on the same node, whose port may be
    // another.
    std::string mockServer = "http://127.0.0.1:8099/m0ck/";
    // Has no slash at its end, since WebsocketTester adds a path that starts with one, such as
    // /other. A test server in the configuration replaces it in AfterAwake.
    std::string mockNode = "ws://127.0.0.1:8085/v1/node";
    // While this is true, ChangeLocale reports a change even for the same locale, and then clears
    // it.
    bool firstTime = false;
    KelmoLocale _locale = KelmoLocale::nl_NL;
};

}  // namespace Kelmo::TDD
