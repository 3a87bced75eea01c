#include "app/analytics/app_pause_model.h"
#include "core/signals/mission_signals.h"
#include "core/thrown.h"

namespace Kelmo {

DESCRIBE(AppPauseModel,
    singleton(),
    constructor<T, Ref<NavigationStackV2>, Ref<IMetricManager>, Ref<SpinnerModel>, Ref<Bus>, Ref<IConfiguration>,
                Ref<ILocaleManager>, Ref<Device>, Ref<IRoutineManager>>(),
    on<&T::WhenMissionStateChanged>(MissionSignals::cmd_mission_state_change),
    on<&T::WhenMissionAborted>(MissionSignals::cmd_mission_aborted),
    on<&T::WhenMissionStarted>(MissionSignals::cmd_mission_id))

AppPauseModel::AppPauseModel(Ref<NavigationStackV2> navigation, Ref<IMetricManager> metrics, Ref<SpinnerModel> spinner,
                             Ref<Bus> bus, Ref<IConfiguration> configuration, Ref<ILocaleManager> localeManager,
                             Ref<Device> device, Ref<IRoutineManager> routines)
    : navigation(std::move(navigation)), spinner(std::move(spinner)), configuration(std::move(configuration)),
      localeManager(std::move(localeManager)), device(std::move(device)), spriteMetrics("sprite", *metrics),
      audioMetrics("audio", *metrics), jsonMetrics("json", *metrics),
      jsonQueueMetric(metrics->CreateDeltaMetric("delta://network-requests/queue/json")),
      assetQueueMetric(metrics->CreateDeltaMetric("delta://network-requests/queue/asset")),
      semiOfflineQueueMetric(metrics->CreateDeltaMetric("delta://network-requests/queue/semi-offline")) {
    bus->Register(*this);
    Console::written.Add(*this, [this](const ConsoleLine& line) {
        if (line.kind == ConsoleKind::Exception || WasThrown(line)) exception = line.text;
    });
    this->device->memoryLow.Add(*this, [this] { runningLowMemory = true; });
    currentReachability = ReachabilityBefore = Reachability();
    routines->StartRoutine(WatchReachability());
}

Routine AppPauseModel::WatchReachability() {
    for (;;) {
        co_await RealSeconds(1);
        if (currentReachability == Reachability()) continue;
        ReachabilityBefore = std::exchange(currentReachability, Reachability());
        reachabilityTime = Now();
    }
}

std::string AppPauseModel::Reachability() const {
    switch (device->Network()) {
        case Engine::Reachability::Carrier: return "CarrierDataNetwork";
        case Engine::Reachability::LocalNetwork: return "LocalAreaNetwork";
        default: return "NotReachable";
    }
}

std::string AppPauseModel::ReachabilityTime() const {
    return FormatText("{0}", std::chrono::duration<float>(Now() - reachabilityTime).count());
}

void AppPauseModel::WhenMissionAborted() {
    missionScreenState.clear();
    lastMissionPlayed.clear();
}

void AppPauseModel::ResetException() {
    exception.clear();
    runningLowMemory = false;
}

static std::string TrueOrFalse(bool value) { return value ? "true" : "false"; }

std::string AppPauseModel::DownloadPolicy() const {
    return configuration->WebrequestProgressRetry ? "progress" : "default";
}

void AppPauseModel::AddPlace(TextMap& data) const {
    data["screen"] = navigation->ScreenName();
    data["reachability"] = Reachability();
    data["reachability_before"] = ReachabilityBefore;
    data["reachability_time"] = ReachabilityTime();
}

void AppPauseModel::AddCommonData(TextMap& data) const {
    AddPlace(data);
    data["download_policy"] = DownloadPolicy();
}

TextMap AppPauseModel::GetPauseEventData() const {
    TextMap data = GetResumeEventData();
    data["event_name"] = "orvanta-app-paused";
    data["inprogress_offline_count"] = semiOfflineQueueMetric.ToString();
    data["seconds_passed"] = spinner->TransactionCount() > 0 ? std::to_string(spinner->TransactionDuration()) : "0";
    return data;
}

TextMap AppPauseModel::GetResumeEventData() const {
    TextMap data = {{"event_name", "orvanta-app-resumed"},
                    {"transaction_count", std::to_string(spinner->TransactionCount())}};
    AddPlace(data);
    return data;
}

TextMap AppPauseModel::GetWaitingForSpinnerEventData(const std::string& secondsPassed) {
    std::string pending;
    for (const std::string& name : spinner->TransactionNames()) pending += (pending.empty() ? "" : ",") + name;
    TextMap data = {{"event_name", "waiting-for-spinner"},
                    {"transaction_count", std::to_string(spinner->TransactionCount())},
                    {"seconds_passed", secondsPassed},
                    {"no_spinners_count", std::to_string(spinner->GetUniqueTransactionsAndReset())},
                    {"pending_operations", pending},
                    {"inprogress_sprite_count", spriteMetrics.inProgress.ToString()},
                    {"inprogress_audio_count", audioMetrics.inProgress.ToString()},
                    {"inprogress_json_count", jsonMetrics.inProgress.ToString()},
                    {"code_success_sprite_count", spriteMetrics.inProgressSuccess.ToString()},
                    {"code_success_audio_count", audioMetrics.inProgressSuccess.ToString()},
                    {"code_success_json_count", jsonMetrics.inProgressSuccess.ToString()},
                    {"inprogress_json_queue_size", jsonQueueMetric.ToString()},
                    {"inprogress_asset_queue_size", assetQueueMetric.ToString()},
                    {"exception_during_spinner", exception.empty() ? "none" : exception},
                    {"ping_success", TrueOrFalse(PingSuccess)},
                    {"ws_ping_success", TrueOrFalse(WssPingSuccess)},
                    {"low_memory", TrueOrFalse(runningLowMemory)},
                    {"locale", std::string(localeManager->Locale().Name)}};
    AddCommonData(data);
    if (!missionScreenState.empty()) data["screen"] = missionScreenState;
    if (!lastMissionPlayed.empty()) data["mission"] = lastMissionPlayed;
    return data;
}

TextMap AppPauseModel::GetWaitingForSpinnerEndEventData(const std::string& secondsPassed) const {
    TextMap data = {{"event_name", "waiting-for-spinner-end"},
                    {"seconds_passed", secondsPassed},
                    {"locale", std::string(localeManager->Locale().Name)}};
    AddCommonData(data);
    return data;
}

TextMap AppPauseModel::GetLaunchEndData(const std::string& secondsPassed) const {
    TextMap data = {{"event_name", "orvanta-app-launched"}, {"seconds_passed", secondsPassed}};
    AddPlace(data);
    return data;
}

TextMap AppPauseModel::GetLowMemoryData() const {
    return {{"event_name", "low-memory-warning"}, {"screen", navigation->ScreenName()}};
}

std::optional<TextMap> AppPauseModel::GetPendingOfflineRequests() const {
    if (semiOfflineQueueMetric.Count == 0) return {};
    return TextMap{{"event_name", "pending-offline-requests"},
                   {"screen", navigation->ScreenName()},
                   {"inprogress_offline_count", semiOfflineQueueMetric.ToString()}};
}

}  // namespace Kelmo
