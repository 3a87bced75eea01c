#include "home/player/student_tabs_manager.h"
#include "core/signals/home_signals.h"
#include "core/signals/notification_message_model.h"
#include "core/signals/notification_signals.h"
#include "core/signals/user_signals.h"
#include "net/api/network_signals.h"

namespace Kelmo {

static constexpr const char* emptyHomeTransaction = "txn://orvanta-home/empty-home-panel";

DESCRIBE(StudentTabsManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IModelizer>, Ref<OrvantaHomeModel>, Ref<ScreenHUD>,
                Named<Ref<IImageDownloader>, "Default">>(),
    inject<&T::apiService>("SafestOAuth2"), inject<&T::goal, &T::weekendBonus>(),
    on<&T::WhenUserLoggedout>(UserSignals::model_CurrentUser),
    on<&T::WhenOrvantaHomeReceivedFromWSS>(HomeSignals::cmd_orvanta_home_wss),
    on<&T::WhenGoalReceivedFromWSS>(HomeSignals::cmd_orvanta_home_goal_wss),
    on<&T::WhenBonusWeekendFromWSS>(HomeSignals::cmd_orvanta_home_weekend_bonus_wss),
    on<&T::WhenAchievementReceivedFromWss>(HomeSignals::cmd_achievement_award_wss),
    on<&T::CollectReward>("cmd://collect/reward"),
    on<&T::CollectWeekendBonusReward>(HomeSignals::cmd_weekend_bonus_reward_modal_show))

StudentTabsManager::StudentTabsManager(const Ref<Bus>& bus, Ref<IModelizer> modelizer, Ref<OrvantaHomeModel> homeModel,
                                       Ref<ScreenHUD> hud, Ref<IImageDownloader> images)
    : bus(bus), modelizer(std::move(modelizer)), homeModel(std::move(homeModel)), hud(std::move(hud)),
      images(std::move(images)) {
    bus->DelayedRegister(*this);
}

void StudentTabsManager::WhenUserLoggedout(const Ref<BaseUser>& user) {
    if (user) return;
    logger.Info("-------logout reset called");
    homeModel->Reset();
}

// ---- the home ----

void StudentTabsManager::WhenOrvantaHomeReceivedFromWSS(const Json& message) {
    ++newestMessage;
    FillHomeModel(message);
    bus->Publish(HomeSignals::cmd_orvanta_home_pass1, homeModel);
    if (homeModel->HasEmptyHomeImage()) return LoadEmptyHomeImage();
    bus->Publish(HomeSignals::model_orvanta_home, homeModel);
}

// What the message does not name stays as it was.
void StudentTabsManager::FillHomeModel(const Json& message) {
    modelizer->Modelize(*homeModel, message);
    const auto fill = [&](const char* key, const auto& shared, auto& field) {
        const auto found = message.find(key);
        if (found == message.end()) return;
        field = found->is_object() ? shared : nullptr;
        if (field) modelizer->Modelize(*field, *found);
    };
    fill("goal", goal, homeModel->goal);
    fill("weekend_streak", weekendBonus, homeModel->weekend_streak);
}

void StudentTabsManager::LoadEmptyHomeImage() {
    hud->BeginTransaction(emptyHomeTransaction, true);
    const std::string url = homeModel->empty_home->image_url;
    const auto show = Guarded(*this, [this, url, number = newestMessage] {
        hud->EndTransactionIfContains(emptyHomeTransaction);
        if (number != newestMessage) return;
        homeModel->empty_home->sprite = images->GetImage(url);
        bus->Publish(HomeSignals::model_orvanta_home, homeModel);
    });
    images->Download(Make<Batch>(std::vector{url}, show));
}

// ---- messages to the child ----

void StudentTabsManager::Notify(const Json& message, const Json& content) {
    const auto notification = modelizer->Modelize<NotificationMessageModel>(message);
    if (!content.is_null()) notification->notification_content = content;
    bus->Publish(NotificationSignals::cmd_Received, notification);
}

void StudentTabsManager::WhenGoalReceivedFromWSS(const Json& message) {
    if (ValueAt<std::string>(message, "type") == "WeekGoalWSS_Created") Notify(message, {});
    bus->DelayedPublish(HomeSignals::cmd_home_Goal);
}

// ---- rewards: a second tap finds nothing to collect, and who gives up finds everything again ----

void StudentTabsManager::CollectReward(const Ref<App::Mission::GoalModel>& model) {
    if (!model->goal || !model->goal->claim) return;
    const Ref<ApiAction> claim = std::exchange(model->goal->claim, nullptr);
    const auto claimed = Make<App::Mission::GoalModel>(bus);  // the reply may bring the goal of the next week
    claimed->goal = model->goal;
    const auto request = Make<POSTRequest>(claim);
    request->onSuccess = [bus = bus, claimed](const Json& reply) {
        bus->Publish(HomeSignals::cmd_goal_reward_modal_show, claimed);
        bus->Publish(NetworkSignals::cmd_PreFetchedData, reply);
        bus->Publish(HomeSignals::cmd_playerdata_updated);
    };
    request->onAbort = [bus = bus, model, claim] {
        model->goal->claim = claim;
        bus->Publish(HomeSignals::cmd_orvanta_home_goal, model);
    };
    apiService->POST(request);
}

void StudentTabsManager::CollectWeekendBonusReward() {
    const Ref<App::Mission::WeekendBonusModel> bonus = homeModel->weekend_streak;
    if (!bonus) return logger.Error("There is no weekend bonus to collect");
    if (!bonus->collect_coins) return;
    const Ref<ApiAction> collect = std::exchange(bonus->collect_coins, nullptr);
    const auto request = Make<POSTRequest>(collect);
    request->onAbort = [bonus, collect] { bonus->collect_coins = collect; };
    // Loading the home anew closes the box with the coins: that is only for servers that send nothing along.
    request->onSuccess = [bus = bus](const Json& reply) {
        bus->Publish(HomeSignals::cmd_weekend_bonus_collected);
        if (!reply.contains("_pre_fetched_data_")) return bus->Publish(HomeSignals::cmd_start_root_api);
        bus->Publish(NetworkSignals::cmd_PreFetchedData, reply);
    };
    apiService->POST(request);
}

}  // namespace Kelmo
