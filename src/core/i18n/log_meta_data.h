// Puts the language into the error lines of the log.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/locale.h"

namespace Kelmo {

class LogMetaData : public Object, public ILogMeta {
    DESCRIBED
public:
    explicit LogMetaData(const Ref<Bus>&);

    std::string GetContext() const override { return std::string(locale.Name); }
    void SetUserId(const std::string& id) override { userId = id; }
    void WhenLocaleChanged(KelmoLocale next) { locale = next; }

private:
    std::string userId;
    KelmoLocale locale;
};

class LoggingMetaModule : public BehaviourV2 {
    DESCRIBED
public:
    Ref<ILogMeta> provideLogMetaData(Ref<LogMetaData> data) { return data; }

private:
    void AfterAwake() override;
};

}  // namespace Kelmo
