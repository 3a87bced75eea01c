#include "backend/goals/weekend_bonus.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/goals/week_goal.h"
#include "backend/parents/choices.h"
#include "backend/server/calendar.h"

namespace Backend {

static constexpr int saturday = 5;

static const Json& BonusRules(const Visit& visit) { return visit.school->home.at("weekend bonus"); }
static std::string BonusReason(int week) { return "weekend/" + std::to_string(week); }

// Less than none when there have been more than enough.
static int QuestionsLeft(Visit& visit) {
    const int answered = DeedsOf(visit, visit.account.id, MondayOf(visit.clock.Today()) + saturday).answers;
    return BonusRules(visit).at("questions").get<int>() - answered;
}

// Of the bonuses that wait to be collected, the first: a tablet may sleep past the end of its weekend.
static std::optional<int> WeekThatWaits(Visit& visit) {
    const auto rows = visit.database.Run("SELECT week FROM weekend_earned WHERE account = ? ORDER BY week LIMIT 1",
                                         {visit.account.id});
    return rows.empty() ? std::nullopt : std::optional(rows.front().Int("week"));
}

bool HasBonusToCollect(Visit& visit) { return WeekThatWaits(visit).has_value(); }

Json WeekendBonusNode(Visit& visit) {
    const Json& rules = BonusRules(visit);
    const int today = visit.clock.Today(), weekday = WeekdayOf(today);
    const bool isFull = HasBonusToCollect(visit), takesGoalsPlace = isFull || WeekGoal(visit).isClaimed;
    const bool waits = weekday < saturday || IsBooked(visit, visit.account.id, BonusReason(WeekOf(today)));
    const char* const status = isFull ? "completed" : waits ? "waiting" : "in_progress";
    const int left = isFull ? 0 : std::max(0, QuestionsLeft(visit));
    return {{"type", "WeekendStreakWidget"},
            {"ranking", rules.at(takesGoalsPlace ? "ranking in place of the goal" : "ranking")},
            {"title", rules.at("title")},
            {"cta_reward_text", rules.at("cta_reward_text")},
            {"coins", rules.at("coins")},
            {"status", status},
            {"days_until_weekend", saturday - weekday + (weekday < saturday ? 0 : 7)},
            {"questions_left", left},
            {"streak_progress_percentage", 100 - 100 * left / rules.at("questions").get<int>()},
            {"collect_coins", Action("/v3/weekend-bonus/collect")},
            {"collect_modal", rules.at("collect_modal")}};
}

// With the goal, whose place it takes while it is full, and once that is collected.
static void SendWeekendBonus(Visit& visit) {
    visit.SendAhead("/v3/weekend-bonus", WeekendBonusNode(visit));
    visit.SendAhead("/v3/week-goal", WeekGoalNode(visit));
}

static void PayBonus(Visit& visit, int week) {
    const int account = visit.account.id;
    visit.database.Run("DELETE FROM weekend_earned WHERE account = ? AND week = ?", {account, week});
    Pay(visit, account, BonusReason(week), {.coins = BonusRules(visit).at("coins")});
}

// Another device may have been quicker, which is no fault of the child's.
Reply CollectWeekendBonus(Visit& visit) {
    if (const auto week = WeekThatWaits(visit)) PayBonus(visit, *week);
    TellOfWallet(visit);
    SendWeekendBonus(visit);
    return Give({{"ok", 1}});
}

// Who has no piggy bank to empty gets the coins at once, and a letter that says so.
static void PayByLetter(Visit& visit) {
    while (const auto week = WeekThatWaits(visit)) {
        PayBonus(visit, *week);
        Send(visit, visit.account, {.when = "weekend bonus",
                                    .about = std::to_string(*week),
                                    .gaps = {{"coins", BonusRules(visit).at("coins").dump()}}});
    }
}

void PayForgottenBonuses(Visit& visit, const HomeComing&) {
    if (FollowsProgramme(visit, visit.account)) PayByLetter(visit);
}

void CountForWeekend(Visit& visit, const Practice& practice) {
    const int left = QuestionsLeft(visit), account = visit.account.id;
    const bool isEarnedNow = left <= 0 && left + practice.answers > 0;
    if (isEarnedNow)
        visit.database.Run("INSERT OR IGNORE INTO weekend_earned VALUES (?, ?)",
                           {account, WeekOf(visit.clock.Today())});
    if (FollowsProgramme(visit, visit.account)) return PayByLetter(visit);
    SendWeekendBonus(visit);
    if (!isEarnedNow || !Wants(visit, visit.account, "goal")) return;
    visit.Push(account, {{"type", "WeekendStreak_Achieved"},
                         {"for_user_id", std::to_string(account)},
                         {"notification_text", BonusRules(visit).at("notification_text")}});
}

}  // namespace Backend
