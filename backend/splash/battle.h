// A splash battle as it is stored. The challenger plays first; the other answers the same questions, at any time.
#pragma once

#include "backend/server/visit.h"

namespace Backend::Splash {

inline constexpr int questionsPerBattle = 5;

struct Result {
    bool is_correct = false;
    int points = 0, coins = 0, answer_time_in_ms = 0;
};

struct Side {
    int player = 0;  // see Rival
    std::vector<Result> results;
    std::int64_t due = 0;  // when a person's turn runs out, or a robot plays; 0 before its turn has begun
    bool hasForfeited = false;
    bool hasSeenResult = false;

    bool IsDone() const { return std::ssize(results) >= questionsPerBattle; }
    int Points() const;
    int Milliseconds() const;  // that its answers have taken
    int Right(std::size_t ofTheFirst = questionsPerBattle) const;
};

struct Battle {
    int number = 0;  // of those between these two
    Side first, second;
    std::string segment;      // whose questions and times it has
    std::string questions;    // as JSON; empty for a battle that nobody has begun
    std::int64_t lapses = 0;  // when a person who is challenged has lost without beginning; 0 until somebody looks

    std::string Id() const;  // the same for both, also before it has begun
    Side& Of(int player) { return first.player == player ? first : second; }
    const Side& Of(int player) const { return first.player == player ? first : second; }
    const Side& Against(int player) const { return first.player == player ? second : first; }
    Side& OnTurn() { return first.IsDone() ? second : first; }

    bool HasBegun() const { return !questions.empty(); }
    bool IsOver() const { return second.IsDone(); }
    bool IsOutOfReach() const;       // one of them has more right answers than the other can still get
    bool IsWonBy(int player) const;  // of equal points, the quicker answers win; of equal times, too, both do
    bool IsWonByTime() const;
};

std::optional<Battle> FindBattle(Visit&, const std::string& id);
bool HasBattles(Visit&, int player);                  // also long ago
std::vector<Battle> BattlesOf(Visit&, int player);    // but for those that both have seen the end of
Battle LatestBetween(Visit&, int player, int rival);  // that is under way, or else the one that `player` could begin
void SaveBattle(Visit&, const Battle&);

}  // namespace Backend::Splash
