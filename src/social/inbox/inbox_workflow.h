// Opens the inbox, the box that belongs to each type of message, and the trophies.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "core/i18n/babel.h"
#include "core/laizy.h"
#include "core/modelizer.h"
#include "engine/device/device.h"
#include "home/content/home_widgets.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/message_models.h"
#include "home/trophies/trophy_models.h"
#include "navigation/navigation_stack.h"
#include "navigation/route.h"
#include "navigation/screen_router.h"
#include "net/data/data_manager.h"
#include "social/friends/friends_manager.h"

namespace Kelmo {

// A message on the older stack of screens, which the back button does not close.
class InboxMessageModal : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void WhenBack() override {}
};

class InboxWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    void ShowScreen(const Ref<ScreenBuilder>& screen) { navStack->ShowModal(screen); }  // on the older stack

private:
    using Message = Ref<App::Inbox::MessageModel>;

    void WhenInboxIconClicked();
    void WhenInboxToasterMessageTapped(const std::string& id);
    void OnMessageItemClicked(const Message&);
    void ShowRewardModal(const App::Inbox::RewardMessageModel&);
    void ShowFriendRequestModal(const App::Inbox::FriendRequestMessageModel&);
    void WhenGoalAchievedModalShow(const Message&);
    void WhenGoalRewardModalShow(const Ref<App::Mission::GoalModel>&);
    void WhenAvatarsUnlockedModalShow(const Message&);
    void OnShopButtonClicked();
    void OnProfileButtonclicked();
    void ShowUnsupportedModal();
    void OnClickUpdate(const std::string& address);

    void ShowBattle(const App::Inbox::SplashBattleMessageModel&);
    void OnBattleItemClicked(const Ref<Object>& item);
    void HideBattlePopup();
    bool IsPlaying() const;

    void WhenAchievementModalShow(const Ref<TrophyModel>&);
    void WhenAchievementModalAchievedShow(const Ref<TrophyModel>&);
    void WhenTrophyShow(const Ref<AchievementsModel>&);
    void WhenTrophyShowModal(const Ref<TrophyModel>&);
    void LoadAchievements(const Ref<AchievementsModel>&);

    void Open(const Ref<Route>&);
    void OpenBox(const Ref<Route>&, const App::Inbox::MessageModel&);

    Laizy<App::Inbox::InboxManager> inboxManager;
    Laizy<FriendsManager> friendsManager;  // carries out what the buttons of an invitation ask for
    Laizy<IModelizer> modelizer;
    Laizy<Device> device;
    Ref<Babel> babel;
    Ref<IConfiguration> config;
    Ref<NavigationStackV2> navStack;
    Ref<IDataManager> dataManager;
    Ref<ScreenRouter> screenRouter;

    bool battleModalShown = false;
    Ref<Route> trophyScreenRoute;  // to the cabinet, once it is known
};

}  // namespace Kelmo
