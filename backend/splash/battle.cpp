#include "backend/splash/battle.h"

namespace Backend::Splash {

// Rows outlive the version that has stored them, so what they lack has its default.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Result, is_correct, points, coins, answer_time_in_ms)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Side, player, results, due, hasForfeited, hasSeenResult)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Battle, number, first, second, segment, questions, lapses)

int Side::Points() const {
    int points = 0;
    for (const Result& result : results) points += result.points;
    return points;
}

int Side::Milliseconds() const {
    int time = 0;
    for (const Result& result : results) time += result.answer_time_in_ms;
    return time;
}

int Side::Right(std::size_t ofTheFirst) const {
    return static_cast<int>(std::ranges::count_if(results | std::views::take(ofTheFirst), &Result::is_correct));
}

std::string Battle::Id() const {
    const auto [low, high] = std::minmax(first.player, second.player);
    return std::to_string(low) + "_" + std::to_string(high) + "_" + std::to_string(number);
}

bool Battle::IsOutOfReach() const {
    const std::size_t answered = second.results.size();
    return std::abs(second.Right() - first.Right(answered)) > questionsPerBattle - static_cast<int>(answered);
}

bool Battle::IsWonBy(int player) const {
    const Side &own = Of(player), &other = Against(player);
    if (own.hasForfeited != other.hasForfeited) return other.hasForfeited;
    return own.Points() != other.Points() ? own.Points() > other.Points() : own.Milliseconds() <= other.Milliseconds();
}

bool Battle::IsWonByTime() const {
    return IsOver() && first.hasForfeited == second.hasForfeited && first.Points() == second.Points() &&
           first.Milliseconds() != second.Milliseconds();
}

// ---- The table

static std::vector<Battle> Read(const std::vector<Row>& rows) {
    std::vector<Battle> battles;
    for (const Row& row : rows) battles.push_back(nlohmann::json::parse(row.Text("state")));
    return battles;
}

std::optional<Battle> FindBattle(Visit& visit, const std::string& id) {
    std::vector<Battle> found = Read(visit.database.Run("SELECT state FROM splash_battle WHERE id = ?", {id}));
    return found.empty() ? std::nullopt : std::optional(std::move(found.front()));
}

bool HasBattles(Visit& visit, int player) {
    return !visit.database.Run("SELECT 1 FROM splash_battle WHERE ? IN (low, high) LIMIT 1", {player}).empty();
}

std::vector<Battle> BattlesOf(Visit& visit, int player) {
    return Read(visit.database.Run(
        "SELECT state FROM splash_battle WHERE ? IN (low, high) AND NOT is_closed ORDER BY number", {player}));
}

Battle LatestBetween(Visit& visit, int player, int rival) {
    const std::vector<Battle> last = Read(
        visit.database.Run("SELECT state FROM splash_battle WHERE low = ? AND high = ? ORDER BY number DESC LIMIT 1",
                           {std::min(player, rival), std::max(player, rival)}));
    if (!last.empty() && !last.front().IsOver()) return last.front();
    return {
        .number = last.empty() ? 1 : last.front().number + 1, .first = {.player = player}, .second = {.player = rival}};
}

void SaveBattle(Visit& visit, const Battle& battle) {
    const auto [low, high] = std::minmax(battle.first.player, battle.second.player);
    const int isClosed = battle.first.hasSeenResult && battle.second.hasSeenResult;
    visit.database.Run("INSERT OR REPLACE INTO splash_battle VALUES (?, ?, ?, ?, ?, ?)",
                       {battle.Id(), low, high, battle.number, isClosed, nlohmann::json(battle).dump()});
}

}  // namespace Backend::Splash
