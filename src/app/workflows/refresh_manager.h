// Watches over the app as a whole: sends its diary, looks for updates, and notes pauses, long waits and errors.
#pragma once

#include "account/users/base_user.h"
#include "app/analytics/analytics_service.h"
#include "app/analytics/app_pause_model.h"
#include "app/welcome/welcome_model.h"
#include "core/modelizer.h"
#include "home/notifications/play_time.h"

namespace Kelmo {

class RefreshManager : public Object {
    DESCRIBED
public:
    RefreshManager(Ref<Bus>, Ref<IConfiguration>, Ref<AppPauseModel>, Ref<IMetricManager>, Ref<IRoutineManager>,
                   Ref<IModelizer>, Ref<IAnalytics>, Ref<ILocaleConfiguration>, Ref<Preferences>, Ref<Device>,
                   Ref<PlayTime>);

    void ApplicationLoaded();  // the first workflow has begun
    void OnApplicationPause(bool pause);
    void OnApplicationPauseBeforeWorkflow() { metricManager->ApplicationPaused(); }
    void UploadMetricData();

private:
    void CurrentUser(const Ref<BaseUser>&);
    void WhenWelcome(const Ref<WelcomeModel>&);
    void WhenWebsocketWelcome(const Json&);
    void WhenGradeChanged(const Json&);
    void CheckGrade(int grade_id);
    void CheckUpdate(int minAllowed, int latest);
    void OfferUpdate(int latest);
    void ShowUpdate(bool force);

    void WhenSpinnerStarts() { pauseModel->ResetException(); }
    void WhenSpinnerTakesTooLong(const std::string& seconds);
    void WhenSpinnerEnds(const std::string& seconds);
    void WhenErrorDialogShows(const TextMap& event);
    void CheckNetwork();
    void WhenPingAnswers(int status) { pauseModel->PingSuccess = status != 0; }
    void WhenWebsocketPingAnswers(bool isThere) { pauseModel->WssPingSuccess = isThere; }
    void LogOfflineRequests();

    Routine FlushLoop();
    void LogEverywhere(const TextMap& event);

    SmartLogger& logger = SmartLogger::GetLogger<RefreshManager>();
    const Ref<Bus> bus;
    const Ref<IConfiguration> config;
    const Ref<AppPauseModel> pauseModel;
    const Ref<IMetricManager> metricManager;
    const Ref<IRoutineManager> routineManager;
    const Ref<IModelizer> modelizer;
    const Ref<IAnalytics> analytics;
    const Ref<ILocaleConfiguration> localeConfig;
    const Ref<Preferences> preferences;
    const Ref<Device> device;
    const Ref<PlayTime> playTime;
    Ref<BaseUser> currentUser;
    std::string userId;
    bool collectMetric = false;
    bool appLoaded = false;
    bool enableSpinnerEndEvent = false;
    bool firstSpinnerEnd = true;
    bool longSpinner = false;
};

}  // namespace Kelmo
