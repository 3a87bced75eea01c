#include "backend/activity/activity.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/profile.h"
#include "backend/accounts/wallet.h"
#include "backend/activity/adventures.h"
#include "backend/activity/rankings.h"
#include "backend/activity/trophies.h"
#include "backend/diary/diary.h"
#include "backend/friends/friendships.h"
#include "backend/home/home.h"
#include "backend/inbox/inbox.h"
#include "backend/missions/missions.h"
#include "backend/server/visit.h"

namespace Backend {

static Reply ActivityHome(Visit& visit) {
    return Give({{"type", "ActivityHome"},
                 {"achievements_recent", SendRecentTrophies(visit)},
                 {"rankings_close_to_you", SendRankingAroundChild(visit)}});
}

static void AddTab(Visit&, const TabsAsked& asked) { asked.tabs[40] = "activity"; }

static void AddToProfile(Visit& visit, const ProfileAsked& asked) {
    asked.profile["achievements_recent"] = SendRecentTrophies(visit);
}

static void AwardAtStart(Visit& visit, const InboxAsked&) { AwardTrophies(visit, visit.account.id, false); }
static void AwardForPractice(Visit& visit, const Practice&) { AwardTrophies(visit, visit.account.id); }
static void AwardForLevel(Visit& visit, const LevelFinished&) { AwardTrophies(visit, visit.account.id); }
static void AwardForFriend(Visit& visit, const FriendMade& made) { AwardTrophies(visit, made.account); }

static void AwardForEarnings(Visit& visit, const Paid& paid) {
    if (paid.amount.xp > 0 || paid.amount.gems > 0) AwardTrophies(visit, paid.account);
}

static void ForgetTrophies(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM trophy WHERE account = ?", {account.id});
}

Feature ActivityFeature() {
    return {.name = "activity",
            .steps = {"CREATE TABLE trophy (account INTEGER, id INTEGER, PRIMARY KEY (account, id))"},
            .addresses = {{"GET", "/v3/activity", For::User, ActivityHome},
                          {"GET", "/v3/activity/achievements", For::User, Cabinet},
                          {"GET", "/v3/activity/achievements/recent", For::User, RecentTrophies},
                          {"POST", "/v3/activity/achievements/*/collect", For::User, CollectTrophy},
                          {"GET", "/v3/activity/leaderboards/*", For::User, Leaderboard},
                          {"GET", "/v3/activity/leaderboards/*/*", For::User, RankingList}},
            .listeners = {AddTab, AddToProfile, AddTrophy, AwardAtStart, AwardForPractice, AwardForLevel,
                          AwardForFriend, AwardForEarnings, RewardAdventure, ForgetTrophies}};
}

}  // namespace Backend
