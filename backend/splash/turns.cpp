/*
 * Moves a battle from its questions through the first side's turn and the second's to the result.
 * Answers of people, the play of robots and forfeits all come together in EndTurn, which saves the
 * battle and spreads the news. Deadlines are stored with the battle, in seconds: a side's due for
 * a turn that has begun or a robot that will play, and lapses for a challenge not taken up.
 * CatchUp holds them against the clock, so timers only make things happen sooner.
 */
#include "backend/splash/turns.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/wallet.h"
#include "backend/contests/quiz.h"
#include "backend/contests/robots.h"
#include "backend/diary/diary.h"
#include "backend/inbox/inbox.h"
#include "backend/promotions/promotions.h"
#include "backend/server/chance.h"
#include "backend/server/secrets.h"
#include "backend/splash/rivals.h"
#include "backend/splash/views.h"

namespace Backend::Splash {

static const Json& Rules(const Visit& visit) { return visit.school->battles.at("splash"); }

// ---- Telling

void Tell(Visit& visit, const Battle& battle, int player, const char* occasion) {
    const std::optional<Account> reader = FindAccount(visit, player);
    if (!reader) return;  // robots need no telling
    Json item = ItemOf(visit, *reader, battle);
    // Copied here, since the item is moved away before the letter needs the name.
    const std::string rival = item.at("display_name");
    item["type"] = "SplashBattleItem";
    visit.Push(player, std::move(item));
    if (occasion) Send(visit, *reader, {.when = occasion, .about = battle.Id(), .gaps = {{"friend", rival}}});
}

// On the homes of both, on each of their devices. A first battle also opens the way to it.
static void UpdateTiles(Visit& visit, const Battle& battle) {
    for (const int player : {battle.first.player, battle.second.player})
        if (const std::optional<Account> child = FindAccount(visit, player); child && !child->isParent) {
            PushFeatures(visit, *child);
            visit.PushAhead(player, tileAddress, TileOf(visit, player));
        }
}

// Only the id is kept, as the visit and the battle are references that may be gone by then. The
// battle is read afresh and CatchUp decides again, so a second timer for the same turn finds the
// battle over and does nothing.
static void WakeWhenDue(Visit& visit, const Battle& battle, std::int64_t due) {
    visit.After(std::chrono::seconds(due - visit.clock.Seconds()), [id = battle.Id()](Visit& later) {
        if (std::optional<Battle> woken = FindBattle(later, id)) CatchUp(later, *woken);
    });
}

// Null for a person.
static const Json* RobotIn(Visit& visit, const Battle& battle) {
    const std::optional<Account> challenger = FindAccount(visit, battle.first.player);
    return challenger ? FindRival(visit, *challenger, battle.second.player).value_or(Rival()).robot : nullptr;
}

static void EndTurn(Visit& visit, Battle& battle) {
    // If the battle is not over, it is the first side that has just finished, so a robot on the
    // second side is next.
    if (!battle.IsOver() && RobotIn(visit, battle)) {
        battle.second.due = visit.clock.Seconds() + Rules(visit).at("robot_plays_after_seconds").get<int>();
        WakeWhenDue(visit, battle, battle.second.due);
    }
    // Has to come before the tiles, which are made from the stored battles and would show the old
    // status.
    SaveBattle(visit, battle);
    UpdateTiles(visit, battle);
    if (!battle.IsOver()) {
        Tell(visit, battle, battle.first.player);  // whose list is older than answers that were sent later
        return Tell(visit, battle, battle.second.player, "challenged");
    }
    Withdraw(visit, battle.second.player, "challenged", battle.Id());
    // Whoever gave the last answer has seen the result in the reply, and a robot is marked as if
    // it had. After a forfeit in the second turn, both are told.
    for (const Side& side : {battle.first, battle.second})
        if (!side.hasSeenResult) Tell(visit, battle, side.player, "battle over");
}

// ---- People

// The questions are those of the younger one.
static const Grade& GradeFor(Visit& visit, const Battle& battle) {
    // Parents and robots do not count: grades 6 and 4 give 4, a parent and a child in grade 5 give
    // 5.
    int grade = std::numeric_limits<int>::max();
    for (const int player : {battle.first.player, battle.second.player})
        if (const auto child = FindAccount(visit, player); child && !child->isParent)
            grade = std::min(grade, child->grade);
    return visit.school->GradeOf(grade);
}

static std::vector<int> PeopleIn(Visit& visit, const Battle& battle) {
    std::vector<int> people = {battle.first.player, battle.second.player};
    std::erase_if(people, [&](int player) { return !FindAccount(visit, player); });
    return people;
}

void Challenge(Visit& visit, Battle& battle) {
    battle.segment = GradeFor(visit, battle).segment;
    std::vector<const Json*> topics;
    for (const Json* plan : RoomPlansFor(*visit.school, battle.segment))
        for (const Json& topic : plan->at("rounds")) topics.push_back(&topic);
    // Drawn among topics, not plans: of two plans with 2 and 6 topics, the second is chosen about
    // three times in four.
    const Json& topic = *topics.at(Chance()() % topics.size());
    battle.questions = DrawQuiz(visit, topic.at("mission"), questionsPerBattle, PeopleIn(visit, battle)).dump();
    SaveBattle(visit, battle);
    // Without an occasion, so no letter yet. That follows in EndTurn, when the first side has
    // finished.
    Tell(visit, battle, battle.second.player);
}

void BeginTurn(Visit& visit, Battle& battle) {
    battle.OnTurn().due = visit.clock.Seconds() + Rules(visit).at("expires_in").get<int>();
    NoteBeginning(visit, battle.Id());
    SaveBattle(visit, battle);
}

static int TimeToAnswer(const Visit& visit, const Battle& battle) {
    return Rules(visit).at("answer_time_in_seconds").at(battle.segment).get<int>() * 1000;
}

// The app sends the points, so they are held within the range: with a max_score of 20, 9000
// becomes 20. A wrong answer gets 0 whatever was sent.
static Result ResultOf(const Visit& visit, bool isRight, int points, int milliseconds) {
    const Json& range = Rules(visit).at("points_calculator");
    return {.is_correct = isRight,
            .points = isRight ? std::clamp<int>(points, range.at("min_score"), range.at("max_score")) : 0,
            .coins = Rules(visit).at("coins_calculator").at(isRight ? "correct_score" : "incorrect_score"),
            .answer_time_in_ms = milliseconds};
}

// Speed wins the battle, but nobody learns more by it than in a mission.
static void Reward(Visit& visit, const Battle& battle, const Result& result, std::size_t question) {
    const int xp = result.is_correct ? Rules(visit).at("xp_per_right_answer").get<int>() : 0;
    if (result.coins || xp)
        Pay(visit, visit.account.id, "splash-battle/" + battle.Id() + "/" + std::to_string(question + 1),
            {.coins = result.coins, .xp = xp});
    Write(visit, OneAnswer(Json::parse(battle.questions).at(question).at("id"), result.is_correct, xp,
                           Duration(result.answer_time_in_ms), battle.Id()));
}

// The visit's account must be the one on turn, since the result goes to the side on turn but the
// reward to the account.
void Answer(Visit& visit, Battle& battle, bool isRight, int points, int milliseconds) {
    Side& side = battle.OnTurn();
    const Result result = side.results.emplace_back(ResultOf(visit, isRight, points, milliseconds));
    if (!visit.account.isParent) Reward(visit, battle, result, side.results.size() - 1);
    // True just for the answer that ends the battle. EndTurn reads it, so it is set first.
    side.hasSeenResult = battle.IsOver();
    side.IsDone() ? EndTurn(visit, battle) : SaveBattle(visit, battle);
}

void Acknowledge(Visit& visit, Battle& battle) {
    battle.Of(visit.account.id).hasSeenResult = true;
    SaveBattle(visit, battle);
    UpdateTiles(visit, battle);
    Withdraw(visit, visit.account.id, "battle over", battle.Id());
}

// ---- Time

static void Play(Visit& visit, Battle& battle, const Json& robot) {
    const Json& range = Rules(visit).at("points_calculator");
    // A double, because time / limit would otherwise be a division of whole numbers, and 0 for
    // each answer within the limit.
    const double limit = TimeToAnswer(visit, battle);
    while (!battle.IsOver()) {
        const RobotAnswer answer = AnswerOf(robot);
        const int time = static_cast<int>(answer.thinking.count());
        // An immediate answer gets max_score, one at the limit min_score. With 20 and 5, 8000 of
        // 20000 ms gives 20 - 0.4 * 15 = 14. Beyond the limit the line goes on below min_score,
        // which ResultOf cuts off.
        const double points =
            std::lerp(range.at("max_score").get<double>(), range.at("min_score").get<double>(), time / limit);
        battle.second.results.push_back(ResultOf(visit, answer.isRight, static_cast<int>(std::lround(points)), time));
    }
    battle.second.hasSeenResult = true;
}

// An app without a connection ends a battle by itself once it is out of reach, which is no giving up.
static void Forfeit(const Visit& visit, Battle& battle) {
    Side& side = battle.OnTurn();
    // Decided before the missing answers are filled in, since that makes the side done and would
    // change what is asked here.
    side.hasForfeited = !battle.first.IsDone() || !battle.IsOutOfReach();
    side.results.resize(questionsPerBattle, {.answer_time_in_ms = TimeToAnswer(visit, battle)});
}

// Whoever has stopped playing would keep its friend from ever having another battle.
static void LetChallengeLapse(Visit& visit, Battle& battle) {
    constexpr int day = 24 * 60 * 60;
    battle.lapses = visit.clock.Seconds() + day * Rules(visit).at("challenge_lapses_after_days").get<int>();
    SaveBattle(visit, battle);
}

void CatchUp(Visit& visit, Battle& battle) {
    if (battle.IsOver()) return;
    // The deadline of a turn that has begun goes before that of the challenge. 0 means that
    // neither has been set.
    const std::int64_t due = battle.OnTurn().due ? battle.OnTurn().due : battle.lapses;
    // The days are counted from the first call that finds the challenge waiting, not from the end
    // of the first turn.
    if (!due && battle.first.IsDone()) LetChallengeLapse(visit, battle);
    if (!due) return;
    const Json* const robot = battle.first.IsDone() ? RobotIn(visit, battle) : nullptr;
    if (due > visit.clock.Seconds()) {
        // Timers do not outlive a restart, so the robot gets a new one. A person needs none: the
        // next call after the deadline forfeits the turn.
        if (robot) WakeWhenDue(visit, battle, battle.second.due);
        return;
    }
    robot ? Play(visit, battle, *robot) : Forfeit(visit, battle);
    EndTurn(visit, battle);
}

}  // namespace Backend::Splash
