#include "app/workflows/refresh_manager.h"
#include "app/network/network_module.h"
#include "core/signals/login_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/signals/workflow_signals.h"
#include "app/settings/update_app_screen.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "net/api/network_signals.h"

namespace Kelmo {

DESCRIBE(RefreshManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IConfiguration>, Ref<AppPauseModel>, Ref<IMetricManager>, Ref<IRoutineManager>,
                Ref<IModelizer>, Ref<IAnalytics>, Ref<ILocaleConfiguration>, Ref<Preferences>, Ref<Device>,
                Ref<PlayTime>>(),
    on<&T::CurrentUser>(UserSignals::model_CurrentUser),
    on<&T::WhenWelcome>(WelcomeModel::model_current),
    on<&T::WhenWebsocketWelcome>(WebSocketSignals::model_WebSocket_Welcome),
    on<&T::WhenGradeChanged>(WebSocketAppSignals::cmd_WebSocket_Grade_Changed),
    on<&T::WhenSpinnerStarts>(ScreenHUDSignals::SpinnerStart),
    on<&T::WhenSpinnerTakesTooLong>(ScreenHUDSignals::SpinnerTooLong),
    on<&T::WhenSpinnerEnds>(ScreenHUDSignals::SpinnerEnd),
    on<&T::WhenErrorDialogShows>(ScreenHUDSignals::DialogError),
    on<&T::CheckNetwork>(ScreenHUDSignals::NetworkCheck),
    on<&T::WhenPingAnswers>(NetworkSignals::cmd_PingResponse),
    on<&T::WhenWebsocketPingAnswers>(NetworkSignals::cmd_WssPingStatus),
    on<&T::LogOfflineRequests>(NetworkSignals::cmd_Log_Offline_Requests))

static constexpr const char* k_InformedLatestBuildNumber = "InformedLatestBuildNumber";

RefreshManager::RefreshManager(Ref<Bus> bus, Ref<IConfiguration> config, Ref<AppPauseModel> pauseModel,
                               Ref<IMetricManager> metricManager, Ref<IRoutineManager> routineManager,
                               Ref<IModelizer> modelizer, Ref<IAnalytics> analytics,
                               Ref<ILocaleConfiguration> localeConfig, Ref<Preferences> preferences, Ref<Device> device,
                               Ref<PlayTime> playTime)
    : bus(std::move(bus)),
      config(std::move(config)),
      pauseModel(std::move(pauseModel)),
      metricManager(std::move(metricManager)),
      routineManager(std::move(routineManager)),
      modelizer(std::move(modelizer)),
      analytics(std::move(analytics)),
      localeConfig(std::move(localeConfig)),
      preferences(std::move(preferences)),
      device(std::move(device)),
      playTime(std::move(playTime)) {
    this->bus->Register(*this);
}

void RefreshManager::LogEverywhere(const TextMap& event) {
    metricManager->LogEvent(event);
    analytics->LogEvent(event);
}

// ---- the diary ----

void RefreshManager::ApplicationLoaded() {
    enableSpinnerEndEvent = true;
    if (std::exchange(appLoaded, true)) return;
    routineManager->StartRoutine(FlushLoop());
    device->memoryLow.Add(*this, [this] { metricManager->LogEvent(pauseModel->GetLowMemoryData()); });
}

Routine RefreshManager::FlushLoop() {
    const Weak<RefreshManager> self = Ref<RefreshManager>(*this);
    for (bool isFirst = true;; isFirst = false) {
        co_await Seconds(15);
        if (!self.Get()) co_return;
        if (isFirst || metricManager->Flush()) UploadMetricData();
    }
}

void RefreshManager::UploadMetricData() {
    metricManager->Cleanup();
    analytics->UploadMetrics();
    metricManager->Init(userId, collectMetric);
}

// ---- what the server says ----

void RefreshManager::CurrentUser(const Ref<BaseUser>& user) {
    currentUser = user;
    if (user) metricManager->LogEvent({{"event_name", "user-logged-in"}, {"user_id", user->id}});
}

void RefreshManager::WhenWelcome(const Ref<WelcomeModel>& welcome) {
    CheckUpdate(welcome->android_min_allowed_build, welcome->android_latest_build);
}

void RefreshManager::WhenWebsocketWelcome(const Json& reply) {
    const Ref<WSSWelcomeModel> welcome = modelizer->Modelize<WSSWelcomeModel>(reply);
    if (!welcome->init || !welcome->me) return logger.Error("The websocket's welcome is not complete");
    const InitModel& init = *welcome->init;
    config->WebrequestProgressRetry = init.use_progress_retry;
    if (userId != welcome->me->id || collectMetric != init.collect_metric_data_b10) {
        userId = welcome->me->id;
        collectMetric = init.collect_metric_data_b10;
        routineManager->ExecuteInNextFrame(Guarded(*this, [this] { UploadMetricData(); }));
    }
    CheckUpdate(init.android_min_allowed_build, init.android_latest_build);
    CheckGrade(welcome->me->grade_id);

    const auto network = Make<NetworkModuleSetting>();
    network->use_http2 = init.use_http2;
    network->use_native_json = init.use_native_json;
    network->use_native_asset = init.use_native_asset;
    bus->Publish(NetworkModuleSetting::cmd_NetworkModuleSetting, network);
}

void RefreshManager::WhenGradeChanged(const Json& reply) { CheckGrade(modelizer->Modelize<MeLite>(reply)->grade_id); }

void RefreshManager::CheckGrade(int grade_id) {
    if (!currentUser || currentUser->grade_id == grade_id) return;
    logger.Debug("Grades do not match, logging out current user");
    bus->Publish(LoginSignals::cmd_PreLogout);
    bus->Publish(LoginSignals::cmd_Logout);
}

void RefreshManager::CheckUpdate(int minAllowed, int latest) {
    if (config->IsStaging()) return;
    const int current = config->BuildNumber();
    const int informed = preferences->Int(k_InformedLatestBuildNumber, current);
    logger.Debug("Current Build No: {0}, Min Build No: {1}, Target Build No: {2}", current, minAllowed, latest);
    if (config->SkipUpdateScreen()) return logger.Debug("Skip update screen set to true");
    if (current < minAllowed) {
        if (informed < minAllowed) preferences->Set(k_InformedLatestBuildNumber, minAllowed);
        ShowUpdate(true);
    } else if (current < latest && informed < latest) {
        playTime->WhenOver(Guarded(*this, [this, latest] { OfferUpdate(latest); }));
    }
}

// Once for each build, whoever has told of it meanwhile.
void RefreshManager::OfferUpdate(int latest) {
    if (preferences->Int(k_InformedLatestBuildNumber) >= latest) return;
    preferences->Set(k_InformedLatestBuildNumber, latest);
    ShowUpdate(false);
}

void RefreshManager::ShowUpdate(bool force) {
    const auto update = Make<AppUpdateModel>();
    update->store_url = config->ClientStoreUrl();
    update->need_force_update = force;
    const Ref<Route> route = RouteTo(AppUpdateModel::Type, update);
    route->reapply_model = true;                          // both welcomes may ask for it
    route->staysOnTop = route->outlastsClearing = true;  // a login or a home is on its way
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

// ---- pauses and long waits ----

void RefreshManager::OnApplicationPause(bool pause) {
    if (!pause) {
        if (!appLoaded) return;
        metricManager->LogEvent(pauseModel->GetResumeEventData());
        enableSpinnerEndEvent = true;
        return;
    }
    if (appLoaded) {
        enableSpinnerEndEvent = false;
        logger.Debug("Application lost focus");
        if (currentUser && !config->SkipPauseBehaviour()) {
            LogEverywhere(pauseModel->GetPauseEventData());
            bus->Publish(WorkflowSignals::cmd_TheApp_InBackground);
        }
    }
    metricManager->ApplicationPaused();
}

void RefreshManager::WhenSpinnerTakesTooLong(const std::string& seconds) {
    longSpinner = true;
    bus->Publish(NetworkSignals::cmd_PingAbort);
    LogEverywhere(pauseModel->GetWaitingForSpinnerEventData(seconds));
}

void RefreshManager::WhenSpinnerEnds(const std::string& seconds) {
    if (!enableSpinnerEndEvent) return;
    if (std::exchange(longSpinner, false)) LogEverywhere(pauseModel->GetWaitingForSpinnerEndEventData(seconds));
    if (std::exchange(firstSpinnerEnd, false)) LogEverywhere(pauseModel->GetLaunchEndData(seconds));
}

void RefreshManager::WhenErrorDialogShows(const TextMap& event) {
    TextMap data = event;
    pauseModel->AddCommonData(data);
    const std::string* const status = data.Find("http_status");
    if (!status || *status != "0") analytics->LogEvent(data);
    metricManager->LogEvent(data);
}

void RefreshManager::CheckNetwork() {
    pauseModel->PingSuccess = pauseModel->WssPingSuccess = false;
    const std::string url = localeConfig->NETWORK_CHECK_URL();
    if (url.empty()) return;
    bus->Publish(NetworkSignals::cmd_Ping, url);
    bus->Publish(NetworkSignals::cmd_WssPing);
}

void RefreshManager::LogOfflineRequests() {
    if (const std::optional<TextMap> pending = pauseModel->GetPendingOfflineRequests()) LogEverywhere(*pending);
}

}  // namespace Kelmo
