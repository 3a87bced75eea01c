#include "backend/goals/week_goal.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/goals/weekend_bonus.h"
#include "backend/parents/choices.h"
#include "backend/parents/notices.h"
#include "backend/school/wording.h"
#include "backend/server/calendar.h"

namespace Backend {

static constexpr const char* mandatoryHome = "OrvantaMandatoryHome";

static const Json& GoalRules(const Visit& visit) { return visit.school->home.at("week goal"); }
static std::string ReasonOf(int week) { return "goal/" + std::to_string(week); }

static int SecondsSince(Visit& visit, int day, const Subject* subject) {
    return DeedsOf(visit, visit.account.id, day, subject ? subject->name : "").seconds;
}

// Once it is reached, another grade changes neither that nor its coins.
WeekGoal::WeekGoal(Visit& visit) : week(WeekOf(visit.clock.Today())) {
    const Json& rules = GoalRules(visit);
    const Json& turns = rules.at("subjects in turn");
    const auto reached =
        visit.database.Run("SELECT coins FROM goal_reached WHERE account = ? AND week = ?", {visit.account.id, week});
    subject = visit.school->Find(turns.at(week % turns.size()).get<std::string>());
    minutes = visit.ForAge(rules.at("target_time_in_minutes"));
    seconds = SecondsSince(visit, MondayOf(visit.clock.Today()), subject);
    isReached = !reached.empty();
    coins = isReached ? reached.front().Int("coins") : visit.ForAge(rules.at("bonus_coins")).get<int>();
    isClaimed = IsBooked(visit, visit.account.id, ReasonOf(week));
}

static std::string DaysLeft(const Visit& visit) {
    const std::string days = std::to_string(6 - WeekdayOf(visit.clock.Today()));
    const Json& words = GoalRules(visit).at("days_left");
    return FillGaps(words.value(days, words.value("more", "")), {{"0", days}});
}

static Json LinkToSubject(Visit& visit, const Subject& subject) {
    const Json tile = Tree(visit).Tile(subject);
    return Link(tile.at("href"), tile.at("href_type"));
}

Json WeekGoalNode(Visit& visit) {
    const WeekGoal goal(visit);
    const Json& rules = GoalRules(visit);
    const Subject* subject = goal.subject;
    const Json node = {
        {"id", goal.week},
        {"message", rules.at("message")},
        {"subject_name", subject ? subject->title : rules.value("any subject", "")},
        {"image_url", visit.Picture(subject ? "subjects/" + subject->name : rules.value("any subject image_url", ""))},
        {"skin_code", subject ? subject->name : ""},
        {"target_time_in_minutes", goal.minutes},
        {"actual_time_played_in_minutes", goal.seconds / 60},
        {"percentage_completed", goal.isReached ? 100 : std::min(99, 100 * goal.seconds / (60 * goal.minutes))},
        {"bonus_coins", goal.coins},
        {"days_left", DaysLeft(visit)},
        {"is_accomplished", goal.isReached},
        {"claim", goal.isReached && !goal.isClaimed ? Action("/v3/week-goal/claim") : Json()},
        {"goal_target_href", subject ? LinkToSubject(visit, *subject) : Json()}};
    const Json& ranking = rules.at(HasBonusToCollect(visit) ? "ranking beside a full bonus" : "ranking");
    return {{"type", "WeekGoalWidget"}, {"ranking", goal.isClaimed ? Json(0) : ranking}, {"goal", node}};
}

static Letter LetterOf(const char* when, int week, int coins) {
    return {.when = when, .about = std::to_string(week), .gaps = {{"coins", std::to_string(coins)}}};
}

// It is at stake until it is reached.
void ShowGoldenChests(Visit& visit, const GoldenChestsAsked& chests) {
    const WeekGoal goal(visit);
    if (goal.isReached || FollowsProgramme(visit, visit.account)) return;
    for (const Subject& subject : visit.school->subjects)
        if (!goal.subject || goal.subject == &subject) chests.subjects.insert(subject.name);
}

void CountForGoal(Visit& visit, const Practice&) {
    if (FollowsProgramme(visit, visit.account)) return;
    const WeekGoal goal(visit);
    if (!goal.isReached && goal.seconds >= 60 * goal.minutes) {
        visit.database.Run("INSERT INTO goal_reached VALUES (?, ?, ?)", {visit.account.id, goal.week, goal.coins});
        Send(visit, visit.account, LetterOf("week goal", goal.week, goal.coins));
        TellParentOfGoal(visit);
    }
    visit.PushAhead(visit.account.id, "/v3/week-goal", WeekGoalNode(visit));
}

static void PayReachedGoals(Visit& visit, int beforeWeek, bool tells) {
    for (const Row& row : visit.database.Run("SELECT * FROM goal_reached WHERE account = ? AND week < ?",
                                             {visit.account.id, beforeWeek})) {
        const int week = row.Int("week"), coins = row.Int("coins");
        if (Pay(visit, visit.account.id, ReasonOf(week), {.coins = coins}) && tells)
            Send(visit, visit.account, LetterOf("week ends with coins unclaimed", week, coins));
    }
}

// The app may have stood open since the week before.
Reply ClaimGoal(Visit& visit) {
    PayReachedGoals(visit, WeekOf(visit.clock.Today()) + 1, false);
    TellOfWallet(visit);
    visit.SendAhead("/v3/week-goal", WeekGoalNode(visit));
    visit.SendAhead("/v3/weekend-bonus", WeekendBonusNode(visit));
    return Give({{"ok", 1}});
}

void PayForgottenGoals(Visit& visit, const HomeComing&) {
    if (!FollowsProgramme(visit, visit.account)) PayReachedGoals(visit, WeekOf(visit.clock.Today()), true);
}

void TellOfNewGoal(Visit& visit, const InboxAsked&) {
    if (FollowsProgramme(visit, visit.account)) return;
    const int week = WeekOf(visit.clock.Today()), account = visit.account.id;
    const auto seen = visit.database.Run("SELECT week FROM goal_seen WHERE account = ?", {account});
    visit.database.Run("REPLACE INTO goal_seen VALUES (?, ?)", {account, week});
    if (seen.empty() || seen.front().Int("week") == week || !Wants(visit, visit.account, "goal")) return;
    visit.Push(account, {{"type", "WeekGoalWSS_Created"},
                         {"for_user_id", std::to_string(account)},
                         {"notification_text", GoalRules(visit).at("notification_text")}});
}

// ---- The goal first

static bool ComesFirst(Visit& visit, const WeekGoal& goal) {
    if (HomeGivenTo(visit) != "mandatory" || goal.isReached) return false;
    return visit.database.Run("SELECT 1 FROM goal_skipped WHERE account = ? AND day = ?",
                              {visit.account.id, visit.clock.Today()}).empty();
}

void InsistOnGoal(Visit& visit, const HomeKindAsked& home) {
    if (ComesFirst(visit, WeekGoal(visit))) home.type = mandatoryHome;
}

void KeepToGoal(Visit& visit, const NextSubjectAsked& asked) {
    const WeekGoal goal(visit);
    if (ComesFirst(visit, goal)) asked.subject = goal.subject;
}

static Json ChoiceOfSubjects(Visit& visit) {
    return {{"type", "SubjectNode"}, {"title", ""}, {"categories", Tree(visit).Subjects().at("subjects")}};
}

void FillMandatoryHome(Visit& visit, const HomeAsked& home) {
    if (home.page.at("type") != mandatoryHome) return;
    const Json& rules = GoalRules(visit).at("mandatory");
    const Subject* subject = WeekGoal(visit).subject;
    const bool isDone = SecondsSince(visit, visit.clock.Today(), subject) >= 60 * rules.at("minutes a day").get<int>();
    home.page["mandatory_time_reached"] = isDone;
    home.page["title"] = rules.at(isDone ? "title when done" : subject ? "title" : "title of any subject");
    for (const char* button : {"skip_goal", "skip_goal_mandatory_time_reached"})
        home.page[button] = {{"title", rules.at(button).at("title")}, {"href", "/v3/week-goal/skip"}};
    home.page["featured_trainers"] = nullptr;
    if (!subject) return home.AddWidget("mandatory_content", "/v3/week-goal/subjects", ChoiceOfSubjects(visit));
    home.AddWidget("mandatory_content", "/v3/categories/" + subject->name + "/all",
                   Tree(visit).CategoryNode(*subject, "all"));
}

Reply SkipGoal(Visit& visit) {
    visit.database.Run("REPLACE INTO goal_skipped VALUES (?, ?)", {visit.account.id, visit.clock.Today()});
    visit.SendAhead("/v3/home", HomePage(visit));
    return Give({{"ok", 1}});
}

}  // namespace Backend
