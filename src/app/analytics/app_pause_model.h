// What is worth knowing when the app pauses or lets its user wait: the network, the screen, what is under way.
#pragma once

#include "core/bus.h"
#include "core/config/configuration.h"
#include "core/i18n/locale_manager.h"
#include "navigation/navigation_stack.h"
#include "net/hud/spinner_model.h"
#include "net/metrics/request_metrics.h"
#include "net/request/routine_manager.h"

namespace Kelmo {

class AppPauseModel : public Object {
    DESCRIBED
public:
    AppPauseModel(Ref<NavigationStackV2>, Ref<IMetricManager>, Ref<SpinnerModel>, Ref<Bus>, Ref<IConfiguration>,
                  Ref<ILocaleManager>, Ref<Device>, Ref<IRoutineManager>);

    // Events to log. The seconds are those that the spinner has turned.
    TextMap GetPauseEventData() const;
    TextMap GetResumeEventData() const;
    TextMap GetWaitingForSpinnerEventData(const std::string& secondsPassed);
    TextMap GetWaitingForSpinnerEndEventData(const std::string& secondsPassed) const;
    TextMap GetLaunchEndData(const std::string& secondsPassed) const;
    TextMap GetLowMemoryData() const;
    std::optional<TextMap> GetPendingOfflineRequests() const;  // nothing while all has been sent
    void AddCommonData(TextMap&) const;

    void ResetException();  // when a new wait begins
    std::string Reachability() const;
    std::string ReachabilityTime() const;  // seconds since it changed

    std::string ReachabilityBefore;
    bool PingSuccess = false;
    bool WssPingSuccess = false;

private:
    void WhenMissionStateChanged(const std::string& state) { missionScreenState = state; }
    void WhenMissionAborted();
    void WhenMissionStarted(const std::string& path) { lastMissionPlayed = path; }
    Routine WatchReachability();
    void AddPlace(TextMap&) const;
    std::string DownloadPolicy() const;

    const Ref<NavigationStackV2> navigation;
    const Ref<SpinnerModel> spinner;
    const Ref<IConfiguration> configuration;
    const Ref<ILocaleManager> localeManager;
    const Ref<Device> device;
    const RequestMetrics spriteMetrics, audioMetrics, jsonMetrics;
    const DeltaMetric &jsonQueueMetric, &assetQueueMetric, &semiOfflineQueueMetric;
    std::string exception;  // the last one since the spinner started
    bool runningLowMemory = false;
    std::string missionScreenState, lastMissionPlayed;
    std::string currentReachability;
    Moment reachabilityTime = Now();
};

}  // namespace Kelmo
