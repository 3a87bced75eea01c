// Follows what the server says of the home without being asked, and collects the rewards that stand there.
#pragma once

#include "account/users/base_user.h"
#include "core/modelizer.h"
#include "home/player/orvanta_home_model.h"
#include "net/api/api_service.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class StudentTabsManager : public Object {
    DESCRIBED
public:
    StudentTabsManager(const Ref<Bus>&, Ref<IModelizer>, Ref<OrvantaHomeModel>, Ref<ScreenHUD>, Ref<IImageDownloader>);

private:
    void WhenUserLoggedout(const Ref<BaseUser>&);
    void WhenOrvantaHomeReceivedFromWSS(const Json&);
    void WhenGoalReceivedFromWSS(const Json&);
    void WhenBonusWeekendFromWSS(const Json& message) { Notify(message, {}); }
    void WhenAchievementReceivedFromWss(const Json& message) { Notify(message, message); }
    void CollectReward(const Ref<App::Mission::GoalModel>&);
    void CollectWeekendBonusReward();

    void FillHomeModel(const Json&);
    void LoadEmptyHomeImage();
    void Notify(const Json& message, const Json& content);

    SmartLogger& logger = SmartLogger::GetLogger<StudentTabsManager>();
    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    const Ref<OrvantaHomeModel> homeModel;
    const Ref<ScreenHUD> hud;
    const Ref<IImageDownloader> images;
    Ref<IApiService> apiService;
    Ref<App::Mission::GoalModel> goal;
    Ref<App::Mission::WeekendBonusModel> weekendBonus;
    int newestMessage = 0;  // its picture counts, not that of an older one
};

}  // namespace Kelmo
