// Tells the makers of the app what happens in it: events, errors, and the log that the metrics recorder writes. None
// of it shows a spinner or waits for an answer.
#pragma once

#include "core/bus.h"
#include "core/config/configuration.h"
#include "core/config/locale_configuration.h"
#include "core/config/url_configuration.h"
#include "engine/device/device.h"
#include "navigation/navigation_stack.h"
#include "net/hud/screen_hud.h"

namespace Kelmo {

class IAnalytics {
public:
    virtual ~IAnalytics() = default;
    virtual void LogEvent(const TextMap& properties) = 0;
    virtual void SetUserInfo(const std::string& userId, const std::string& userType) = 0;
    virtual void UploadMetrics() = 0;  // sends the recorder's files and removes them
};

class AnalyticsService : public Object, public IAnalytics {
    DESCRIBED
public:
    AnalyticsService(Ref<Bus>, Ref<IConfiguration>, Ref<ILocaleConfiguration>, Ref<KelmoURLConfiguration>,
                     Ref<JsonRequestManager>, Ref<IMetricManager>, Ref<NavigationStackV2>, Ref<ScreenHUD>, Ref<Device>);

    void LogEvent(const TextMap& properties) override;
    void SetUserInfo(const std::string& userId, const std::string& userType) override;
    void UploadMetrics() override;

private:
    void WhenLocaleChanged();
    void ReportException(const std::string& time, const std::string& error);
    void Post(const std::string& url, std::string body, const std::string& contentType = {});
    void PostNext();

    const Ref<IConfiguration> config;
    const Ref<ILocaleConfiguration> localeConfig;
    const Ref<KelmoURLConfiguration> urls;
    const Ref<JsonRequestManager> requests;
    const Ref<IMetricManager> metrics;
    const Ref<NavigationStackV2> navigation;
    const Ref<ScreenHUD> screenHud;
    const Ref<Device> device;
    bool hasServers = false;  // they depend on the language, which is not known at first
    std::string userId, userType;
    std::deque<Ref<JsonRequest>> outbox;  // the first is under way: on a bad line, more would keep the child waiting
};

}  // namespace Kelmo
