/*
 * Sets up the addresses and the locale of a test scene, and announces changes of locale on the
 * bus. AfterAwake settles the addresses before it registers the module, so whoever gets the
 * configuration through the graph sees the final ones.
 */
#include "tools/mocks/i18n_module_mock.h"

#include "core/signals/locale_signals.h"
#include "tools/mocks/local_http_listener.h"

namespace Kelmo::TDD {

DESCRIBE(i18nModuleMock,
    singletonModule(),
    inject<&T::settings, &T::config>(),
    providesSingleton<&T::provideILocaleManager>(),
    providesSingleton<&T::provideILocaleConfiguration>())

void i18nModuleMock::AfterAwake() {
    if (const Ref<LocalHttpListener> listener = node->Get<LocalHttpListener>()) mockServer = listener->HostBasePath();
    if (!config->WS_TestServerUrl().empty()) mockNode = config->WS_TestServerUrl() + "/v1/node";
    graph->RegisterModule(*this);
    bus->Publish(LocaleSignals::model_CurrentLocale, _locale);
}

void i18nModuleMock::ChangeLocale(KelmoLocale locale) {
    // Asking for nl_NL while it is current publishes cmd_LocaleChanged with false and no
    // model_CurrentLocale, unless firstTime is set.
    const bool changed = locale != _locale || firstTime;
    _locale = locale;
    firstTime = false;
    bus->Publish(LocaleSignals::cmd_LocaleChanged, changed);
    if (changed) bus->Publish(LocaleSignals::model_CurrentLocale, locale);
}

}  // namespace Kelmo::TDD
