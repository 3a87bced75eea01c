#include "backend/goals/goals.h"
#include "backend/accounts/accounts.h"
#include "backend/goals/week_goal.h"
#include "backend/goals/weekend_bonus.h"
#include "backend/home/home.h"
#include "backend/server/visit.h"

namespace Backend {

static Reply Goal(Visit& visit) { return Give(WeekGoalNode(visit)); }
static Reply WeekendBonus(Visit& visit) { return Give(WeekendBonusNode(visit)); }

static void AddToHome(Visit& visit, const HomeAsked& home) {
    home.AddWidget("week_goal", "/v3/week-goal", WeekGoalNode(visit));
    home.AddWidget("weekend_streak", "/v3/weekend-bonus", WeekendBonusNode(visit));
}

static void ForgetGoals(Visit& visit, const AccountDeleted& account) {
    for (const std::string table : {"goal_reached", "goal_seen", "goal_skipped", "weekend_earned"})
        visit.database.Run("DELETE FROM " + table + " WHERE account = ?", {account.id});
}

Feature GoalsFeature() {
    return {.name = "goals",
            .steps = {"CREATE TABLE goal_reached (account INTEGER, week INTEGER, coins INTEGER, "
                      "PRIMARY KEY (account, week))",
                      "CREATE TABLE goal_seen (account INTEGER PRIMARY KEY, week INTEGER)",
                      "CREATE TABLE goal_skipped (account INTEGER PRIMARY KEY, day INTEGER)",
                      "CREATE TABLE weekend_earned (account INTEGER, week INTEGER, PRIMARY KEY (account, week))",
                      // Until there was this table, a bonus was lost with its weekend.
                      "INSERT INTO weekend_earned SELECT account, (day + 3) / 7 AS week FROM diary "
                      "WHERE (day + 3) % 7 >= 5 GROUP BY account, week HAVING sum(answers) >= 30 AND "
                      "'weekend/' || week NOT IN (SELECT reason FROM payment WHERE account = diary.account)"},
            .addresses = {{"GET", "/v3/week-goal", For::User, Goal},
                          {"POST", "/v3/week-goal/claim", For::User, ClaimGoal},
                          {"POST", "/v3/week-goal/skip", For::User, SkipGoal},
                          {"GET", "/v3/weekend-bonus", For::User, WeekendBonus},
                          {"POST", "/v3/weekend-bonus/collect", For::User, CollectWeekendBonus}},
            .listeners = {AddToHome, ShowGoldenChests, InsistOnGoal, FillMandatoryHome, KeepToGoal, PayForgottenGoals,
                          TellOfNewGoal, CountForGoal, CountForWeekend, PayForgottenBonuses, ForgetGoals}};
}

}  // namespace Backend
