// The language that the app speaks. It is kept between runs, and "model://current/locale" tells it to everybody.
#pragma once

#include "core/bus.h"
#include "core/i18n/locale.h"
#include "engine/database/preferences.h"
#include "engine/device/device.h"

namespace Kelmo {

class ILocaleManager {
public:
    virtual ~ILocaleManager() = default;
    virtual KelmoLocale Locale() const = 0;
    virtual bool IsFirstTime() const = 0;  // nobody has chosen a language yet: it is the device's
    virtual void ChangeLocale(KelmoLocale) = 0;
};

class LocaleManager : public Object, public ILocaleManager {
    DESCRIBED
public:
    LocaleManager(const Ref<Bus>&, const Ref<Preferences>&, const Ref<Device>&);

    KelmoLocale Locale() const override { return locale; }
    bool IsFirstTime() const override { return firstTime; }
    void ChangeLocale(KelmoLocale) override;

private:
    KelmoLocale StoredLocale();

    Ref<Bus> bus;
    Ref<Preferences> preferences;
    KelmoLocale locale;
    bool firstTime = false;
};

}  // namespace Kelmo
