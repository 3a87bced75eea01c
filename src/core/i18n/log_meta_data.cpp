#include "core/i18n/log_meta_data.h"
#include "core/signals/locale_signals.h"

namespace Kelmo {

DESCRIBE(LogMetaData, constructor<T, Ref<Bus>>(), on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale))

LogMetaData::LogMetaData(const Ref<Bus>& bus) { bus->Register(*this); }

DESCRIBE(LoggingMetaModule, singletonModule(), providesSingleton<&T::provideLogMetaData>())

void LoggingMetaModule::AfterAwake() {
    graph->RegisterModule(Ref<Object>(*this));
    SmartLogManager::Main().SetLogMeta(graph->Get<ILogMeta>());
}

}  // namespace Kelmo
