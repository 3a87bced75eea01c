#include "social/inbox/inbox_workflow.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/objects/object.h"
#include "home/inbox/goal_modal.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "net/request/requests.h"
#include "social/friends/friends_add_panel.h"
#include "social/friends/friends_modal_handler.h"
#include "social/inbox/inbox_screen.h"
#include "ui/buttons/button_for.h"
#include "ui/images/images_enum.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

using namespace App::Inbox;

DESCRIBE(InboxMessageModal)
DESCRIBE(InboxWorkflow,
    inject<&T::babel, &T::config, &T::navStack, &T::dataManager, &T::screenRouter>(),
    on<&T::WhenInboxIconClicked>(WorkflowSignals::cmd_Header_InboxClicked),
    on<&T::WhenInboxToasterMessageTapped>(WorkflowSignals::cmd_TheApp_InboxToasterMessage_Tapped),
    on<&T::OnMessageItemClicked>(InboxSignals::cmd_Message_Popup_Show),
    on<&T::WhenGoalRewardModalShow>(HomeSignals::cmd_goal_reward_modal_show),
    on<&T::OnShopButtonClicked>(InboxSignals::cmd_AvatarsModal_Shop_Clicked),
    on<&T::OnProfileButtonclicked>(InboxSignals::cmd_AvatarsModal_Profile_Clicked),
    on<&T::OnClickUpdate>(InboxSignals::cmd_UnsupportedModal_Update_Clicked),
    on<&T::ShowUnsupportedModal>("cmd://modal"),
    on<&T::OnBattleItemClicked>(BattleSignals::cmd_BattleItem_Popup_Show),
    on<&T::HideBattlePopup>(BattleSignals::cmd_Battle_Cancel),
    on<&T::WhenAchievementModalShow>(ActivitySignals::cmd_Modal_Show),
    on<&T::WhenAchievementModalAchievedShow>(ActivitySignals::cmd_Modal_Achieved_Show),
    on<&T::WhenTrophyShow>(ActivitySignals::cmd_Trophies_Show),
    on<&T::WhenTrophyShowModal>(ActivitySignals::cmd_Cabinet_Show))

static constexpr const char* battleType = "BattleItemModel";

void InboxWorkflow::Open(const Ref<Route>& route) { bus->Publish(ScreenStackSignals::cmd_LoadScreen, route); }

void InboxWorkflow::WhenInboxIconClicked() { Open(InboxScreenModel::Route()); }

void InboxWorkflow::WhenInboxToasterMessageTapped(const std::string& id) {
    inboxManager->OpenMessage(inboxManager->msgsModel->GetByMessageId(id));
}

// ---- messages ----

// Each has a box of its own: a toast may lead to one while another lies open.
void InboxWorkflow::OpenBox(const Ref<Route>& box, const MessageModel& message) {
    box->variationKey += message.id;
    Open(box);
}

void InboxWorkflow::OnMessageItemClicked(const Message& message) {
    if (!message) {
        logger->Error("Null message model");
        return ShowUnsupportedModal();
    }
    logger->Debug("Showing message modal for type: {0}", message->type);
    if (const auto reward = message.As<RewardMessageModel>()) {
        bus->Publish(InboxSignals::model_Message, message);
        return ShowRewardModal(*reward);
    }
    if (message.As<AvatarsUnlockedMessageModel>()) return WhenAvatarsUnlockedModalShow(message);
    if (message.As<GoalAchievedMessageModel>() || message.As<AwardUncollectedCoinsMessageModel>())
        return WhenGoalAchievedModalShow(message);
    if (const auto award = message.As<AchievementMessageModel>(); award && award->content)
        return OpenBox(RouteTo(TrophyModel::Type, award->content), *message);
    if (const auto request = message.As<FriendRequestMessageModel>(); request && request->content)
        return ShowFriendRequestModal(*request);
    if (const auto battle = message.As<SplashBattleMessageModel>()) return ShowBattle(*battle);
    ShowUnsupportedModal();
}

void InboxWorkflow::ShowRewardModal(const RewardMessageModel& message) {
    const auto modal = Make<GenericModalModel>();
    modal->header = message.subject;
    modal->content = message.content ? message.content->message : "";
    modal->image_url = message.PictureUrl();
    if (modal->image_url.empty()) modal->imageEnum = ImagesEnum::Message;
    modal->buttons = {ButtonFor(babel->GetText("Ok"), ScreenStackSignals::cmd_Back)};
    OpenBox(modal->AsRoute("reward_modal"), message);
}

void InboxWorkflow::ShowFriendRequestModal(const FriendRequestMessageModel& message) {
    const FriendRequest& request = *message.content;
    const auto other = Make<FriendItemModel>();
    other->id = request.other_user_id;
    other->username = request.other_user_username;
    other->avatar_url = request.other_user_avatar_url;
    other->actions = {request.accept_invite, request.reject_invite};
    other->status = "received";
    friendsManager.Prepare();  // it hears the buttons, also when no page of friends has been opened yet
    const bool isAccepted = message.type == MessageTypes::FriendsRequestAcceptedMessage;
    const Ref<GenericModalModel> modal =
        isAccepted ? FriendsModalHandler::RequestAccepted(*other, *babel, friendsManager->CanBattle())
                   : FriendsModalHandler::PrepareModalModel(other, *babel);
    OpenBox(modal->AsRoute("friends_action_modal"), message);
}

void InboxWorkflow::WhenGoalAchievedModalShow(const Message& message) {
    const auto model = Make<GoalModalModel>();
    model->messageModel = message;
    OpenBox(RouteTo(GoalModalModel::Type, model), *message);
}

void InboxWorkflow::WhenGoalRewardModalShow(const Ref<App::Mission::GoalModel>& goal) {
    const auto model = Make<GoalModalModel>();
    model->goalModel = goal;
    Open(RouteTo(GoalModalModel::Type, model));
}

void InboxWorkflow::WhenAvatarsUnlockedModalShow(const Message& message) {
    OpenBox(RouteTo(AvatarsUnlockedMessageModel::Type, message), *message);
}

void InboxWorkflow::OnShopButtonClicked() { OpenTab(bus, "shop"); }
void InboxWorkflow::OnProfileButtonclicked() { OpenTab(bus, "profile"); }

void InboxWorkflow::ShowUnsupportedModal() {
    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Unsupported message");
    modal->content = babel->GetText("This message is not yet supported in the app. Login to web to view this message "
                                    "or update the app to the latest version.");
    modal->imageEnum = ImagesEnum::Computer;
    modal->buttons = {
        ButtonFor(babel->GetText("Update"), InboxSignals::cmd_UnsupportedModal_Update_Clicked,
                  config->ClientStoreUrl())};
    Open(modal->AsRoute(""));
}

void InboxWorkflow::OnClickUpdate(const std::string& address) {
    if (!address.empty()) device->OpenUrl(address);
}

// ---- battles ----

void InboxWorkflow::ShowBattle(const SplashBattleMessageModel& message) {
    const ClassInfo* const type = dataManager->GetType(battleType);
    if (!type || !message.content.is_object()) return ShowUnsupportedModal();
    const Ref<Object> item = modelizer->Modelize(*type, message.content);
    bus->Publish(BattleSignals::model_BattleItem, item);
    bus->Publish(InboxSignals::cmd_BattleMessage_Clicked);
    OnBattleItemClicked(item);
}

// Games are on either stack of screens.
bool InboxWorkflow::IsPlaying() const {
    static constexpr const char* games[] = {
        "MissionWorkflow", "CardMissionNode", "OnboardingCard", "QuizCardPlayer", "BossCard", "RunnerCard",
        "RoomModel", "BaseRoom", "LiveBattleQuestionModel", "SplashBattleMissionPlayer"};
    const Ref<Route> top = screenRouter->CurrentRoute();
    return std::ranges::any_of(games, [&](std::string_view game) {
        return navStack->ScreenName() == game || (top && top->route->href_type == game);
    });
}

void InboxWorkflow::OnBattleItemClicked(const Ref<Object>& item) {
    if (IsPlaying()) return logger->Debug("Already playing the game, we can not start the splash battle here.");
    battleModalShown = true;
    Open(RouteTo(battleType, item));
}

void InboxWorkflow::HideBattlePopup() {
    if (std::exchange(battleModalShown, false)) bus->Publish(ScreenStackSignals::cmd_Back);
}

// ---- trophies ----

void InboxWorkflow::WhenAchievementModalShow(const Ref<TrophyModel>& trophy) {
    const Ref<Route> route = RouteTo(TrophyModel::Type, trophy);
    route->route_key = "not_achieved";
    Open(route);
}

void InboxWorkflow::WhenAchievementModalAchievedShow(const Ref<TrophyModel>& trophy) {
    Open(RouteTo(TrophyModel::Type, trophy));
}

void InboxWorkflow::WhenTrophyShow(const Ref<AchievementsModel>& list) {
    if (!list || !list->show_more) return;
    trophyScreenRoute = Make<Route>(AchievementsModel::Type, list->show_more->href);
    trophyScreenRoute->no_cache = true;
    Open(trophyScreenRoute);
}

void InboxWorkflow::WhenTrophyShowModal(const Ref<TrophyModel>& trophy) {
    if (!trophyScreenRoute) {
        const auto show = Guarded(*this, [this](const Ref<AchievementsModel>& list) { LoadAchievements(list); });
        return dataManager->GET<AchievementsModel>(Make<GETRequest>(trophy->show_trophy->href), show);
    }
    if (!screenRouter->RouteHrefTypeExists(*trophyScreenRoute)) return Open(trophyScreenRoute);
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string(AchievementsModel::Type));
}

void InboxWorkflow::LoadAchievements(const Ref<AchievementsModel>& list) {
    bus->Publish(ActivitySignals::model_Achievements_Ready, list);
    WhenTrophyShow(list);
}

}  // namespace Kelmo
