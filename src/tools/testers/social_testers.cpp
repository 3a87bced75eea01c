#include "engine/objects/random.h"
#include "home/inbox/inbox_messages_model.h"
#include "home/trophies/achievements_widget_screen.h"
#include "home/trophies/trophy_item.h"
#include "home/trophies/trophy_modal_screen.h"
#include "home/trophies/trophy_modals.h"
#include "home/trophies/trophy_screen.h"
#include "social/activity/activity_home_screen.h"
#include "social/activity/leaderboard_ranking_list.h"
#include "social/activity/leaderboard_screen.h"
#include "social/friends/friend_search_block.h"
#include "social/friends/student_friends_tab.h"
#include "social/inbox/inbox_screen.h"
#include "tools/testers/testers.h"
#include "ui/modals/generic_modal.h"
#include "ui/widgets/rotator.h"

namespace Kelmo::TDD {

// ---- Trophies

static void ApplyCabinet(Tester& tester, const Json& data) {
    const auto trophies = tester.Modelize<AchievementsModel>(data);
    tester.Subject<TrophyScreen>().ApplyModel(trophies);
    tester.bus->DelayedPublish(ActivitySignals::model_Achievements_Ready, trophies);
}

static void ApplyTrophyItem(Tester& tester, const Json& data) {
    Applies<TrophyItem, TrophyModel>(tester, data);
    tester.Subject<TrophyItem>().OnVisibleChange(true);
}

static void EnableRewards(Tester& tester, const Json&) {
    tester.Subject<TrophyHeader>().ShowCollectTrophies(true);
    tester.Subject<TrophyHeader>().SetAchievementsText(3);
}

static void DisableRewards(Tester& tester, const Json&) { tester.Subject<TrophyHeader>().ShowCollectTrophies(false); }

static void CollectAchievement(Tester& tester, const Json&) { tester.Subject<AchievementModal>().Animate(); }

static void ForceBadge(Tester& tester, const Json& data) {
    Applies<AchievementModal, TrophyModel>(tester, data);
    tester.Subject<AchievementModal>().SignificanceBadge(true);
}

static void ApplyWithoutBeams(Tester& tester, const Json& data) {
    Applies<AchievementsAchievedModal, TrophyModel>(tester, data);
    if (const auto beams = tester.node->GetBelow<App::UI::Rotator>()) beams->node->SetActive(false);
}

static void ApplyBadge(Tester& tester, const Json& data) {
    const auto badge = tester.Modelize<AchievementSignificanceBadgeModel>(data);
    tester.Subject<AchievementSignificanceBadge>().ApplyModel(badge->skin_code, badge->significance);
}

// ---- Rankings and friends

static void ApplyActivities(Tester& tester, const Json& data) {
    Applies<ActivityHomeScreen, AchievementsModel>(tester, data);
    Applies<ActivityHomeScreen, RankingLeaderboardData>(tester, data);
}

static void ShowNoSearchResults(Tester& tester, const Json&) {
    tester.bus->Publish("cmd://friends/search/no-result/show");
}

static void ApplyFriendsTab(Tester& tester, const Json& data) {
    Applies<StudentFriendsTab, FriendsPageModel>(tester, {{"confirmed_friends", data}});
}

static void ApplySearchBlock(Tester& tester, const Json& data) {
    tester.Subject<FriendSearchBlock>().ApplyModel({TextAt(data, "txtMessage")});
}

static void PrepareSearchBlock(Tester& tester, const Json& data) {
    Random::Seed(0);
    ApplySearchBlock(tester, data);
}

// ---- Letters

static void ApplyInbox(Tester& tester, const Json& data) {
    const auto inbox = tester.Injected<App::Inbox::InboxMessagesModel>();
    inbox->Clear();
    for (const Json& letter : data.at("messages")) inbox->GetModel(letter, false);
    tester.Subject<App::Inbox::InboxScreen>().UpdateMessages(inbox);
}

TesterTable SocialTesters() {
    const std::string badge = "size=600,100\nbadge: significance_badge";
    return {"social", {
        {"ux_ActivityHomeScreen", "activity_home_screen", ApplyActivities},
        {"ux_AchievementWidget", InColumn("achievements_widget", 984),
         Applies<AchievementsWidgetScreen, AchievementsModel>},
        {"ux_TrophyScreen", "trophy_screen", ApplyCabinet},
        {"ux_TrophyItem", "trophy_item", ApplyTrophyItem},
        {"ux_TrophyPopup", "trophy_modal_screen", Applies<TrophyModalScreen, TrophyModel>},
        {"ux_TrophySignificance", "trophy_modal_screen", Applies<TrophySignificanceComponent, TrophyModel>},
        {"ux_TrophyHeader", "trophy_screen spinner.active=false", EnableRewards, {{"DisableRewards", DisableRewards}}},
        {"ux_ModalAchieved", "achievement_modal", Applies<AchievementModal, TrophyModel>,
         {{"CollectAchievement", CollectAchievement}, {"ForcedCommonSignificanceBadge", ForceBadge}}},
        {"ux_ModalAchievementAchieved", "achievements_achieved_modal", ApplyWithoutBeams},
        {"ux_AchievementSignificanceBadge", badge, ApplyBadge},
        {"ux_", badge, ApplyBadge},
        {"ux_LeaderboardScreen", "leaderboard_screen", Applies<LeaderboardScreen, LeaderboardsModel>},
        {"ux_LeaderboardWidget", "activity_home_screen", Applies<ActivityHomeScreen, RankingLeaderboardData>},
        {"ux_LeaderboardRankingItem", InColumn("ranking_row"),
         Applies<LeaderboardRankingItem, LeaderboardRankingModel>},
        {"ux_FriendItem", "friend_row", Applies<FriendItem, FriendItemModel>},
        {"ux_FriendItems", InColumn("friend_group"), Applies<FriendItems, FriendGroupsModel>},
        {"ux_FriendSearchBlock", InColumn("friend_search_block"), ApplySearchBlock,
         {{"PrepareEnv", PrepareSearchBlock}}},
        {"ux_screen_StudentFriendsTab", "student_friends_tab", ApplyFriendsTab,
         {{"ShowNoResults", ShowNoSearchResults}}},
        {"ux_InboxMessage", "size=1008,196\nletter: inbox_message",
         Applies<App::Inbox::InboxMessage, App::Inbox::RewardMessageModel>},
        {"ux_InboxScreen", "inbox_screen", ApplyInbox},
        {"ux_ModalAvatarsUnlocked", "avatars_unlocked_modal", AppliesByRoute<App::Inbox::AvatarsUnlockedMessageModel>},
    }};
}

}  // namespace Kelmo::TDD
