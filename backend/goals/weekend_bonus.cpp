#include "backend/goals/weekend_bonus.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/parents/choices.h"
#include "backend/server/calendar.h"

namespace Backend {

static constexpr int saturday = 5;

static const Json& BonusRules(const Visit& visit) { return visit.school->home.at("weekend bonus"); }
static std::string BonusReason(const Visit& visit) { return "weekend/" + std::to_string(WeekOf(visit.clock.Today())); }

// Less than none when there have been more than enough.
static int QuestionsLeft(Visit& visit) {
    const int answered = DeedsOf(visit, visit.account.id, MondayOf(visit.clock.Today()) + saturday).answers;
    return BonusRules(visit).at("questions").get<int>() - answered;
}

Json WeekendBonusNode(Visit& visit) {
    const Json& rules = BonusRules(visit);
    const int weekday = WeekdayOf(visit.clock.Today()), left = std::max(0, QuestionsLeft(visit));
    const bool waits = weekday < saturday || IsBooked(visit, visit.account.id, BonusReason(visit));
    const bool isFull = !waits && left == 0;
    return {{"type", "WeekendStreakWidget"},
            {"ranking", isFull ? 1 : rules.at("ranking").get<int>()},
            {"title", rules.at("title")},
            {"cta_reward_text", rules.at("cta_reward_text")},
            {"coins", rules.at("coins")},
            {"status", waits ? "waiting" : isFull ? "completed" : "in_progress"},
            {"days_until_weekend", saturday - weekday + (weekday < saturday ? 0 : 7)},
            {"questions_left", left},
            {"streak_progress_percentage", 100 - 100 * left / rules.at("questions").get<int>()},
            {"collect_coins", Action("/v3/weekend-bonus/collect")},
            {"collect_modal", rules.at("collect_modal")}};
}

Reply CollectWeekendBonus(Visit& visit) {
    if (QuestionsLeft(visit) > 0) return Refuse(400, "not_earned", "There is no weekend bonus to collect.");
    Pay(visit, visit.account.id, BonusReason(visit), {.coins = BonusRules(visit).at("coins")});
    SendPlayerData(visit);
    visit.SendAhead("/v3/weekend-bonus", WeekendBonusNode(visit));
    return Give({{"ok", 1}});
}

void CountForWeekend(Visit& visit, const Practice& practice) {
    visit.SendAhead("/v3/weekend-bonus", WeekendBonusNode(visit));
    const int left = QuestionsLeft(visit);
    if (left > 0 || left + practice.answers <= 0 || !Wants(visit, visit.account, "goal")) return;
    visit.Push(visit.account.id, {{"type", "WeekendStreak_Achieved"},
                                  {"for_user_id", std::to_string(visit.account.id)},
                                  {"notification_text", BonusRules(visit).at("notification_text")}});
}

}  // namespace Backend
