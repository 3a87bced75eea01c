#include "core/i18n/locale_manager.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/locale_signals.h"
#include "engine/objects/text_map.h"

namespace Kelmo {

DESCRIBE(LocaleManager, constructor<T, Ref<Bus>, Ref<Preferences>, Ref<Device>>())

LocaleManager::LocaleManager(const Ref<Bus>& bus, const Ref<Preferences>& preferences, const Ref<Device>& device)
    : bus(bus), preferences(preferences), locale(StoredLocale()) {
    if (locale == KelmoLocale::Unknown) {
        locale = KelmoLocale::FromLanguage(device->facts.language);
        firstTime = true;
    }
    bus->Publish(LocaleSignals::model_CurrentLocale, locale);
}

KelmoLocale LocaleManager::StoredLocale() {
    KelmoLocale stored = KelmoLocale::FromId(preferences->Int("locale", -1));
    if (const int legacy = preferences->Int("language", -1); legacy != -1) {
        stored = KelmoLocale::FromId(legacy);
        preferences->Remove("language");
    }
    for (const KelmoLocale retired :
         {KelmoLocale::en_GB, KelmoLocale::en_US, KelmoLocale::it_IT, KelmoLocale::zh_Hans_CN}) {
        if (stored != retired) continue;
        preferences->Set("locale", KelmoLocale::nl_NL.Id);
        return KelmoLocale::nl_NL;
    }
    return stored;
}

void LocaleManager::ChangeLocale(KelmoLocale next) {
    const bool wasFirstTime = std::exchange(firstTime, false);
    const bool changed = std::exchange(locale, next) != next || wasFirstTime;
    preferences->Set("locale", next.Id);
    bus->Publish(LocaleSignals::cmd_LocaleChanged, changed);
    if (changed) bus->Publish(LocaleSignals::model_CurrentLocale, next);
    bus->Publish(AnalyticsSignals::cmd_LogEvent, TextMap{{"event_name", "app-locale-changed"},
                                                      {"locale", std::string(next.Name)},
                                                      {"is_first_time", wasFirstTime ? "True" : "False"}});
}

}  // namespace Kelmo
