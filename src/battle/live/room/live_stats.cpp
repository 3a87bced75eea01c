#include "battle/live/room/live_stats.h"

namespace Kelmo::App::LiveBattle {

static TextMap With(const LogStatModel& stat, TextMap fields) {
    for (const auto& [name, value] : stat.AsDictionary()) fields[name] = value;
    return fields;
}

LiveBattleStatLobbySeen::LiveBattleStatLobbySeen(int rooms)
    : LogStatModel{"live-battle-lobby-seen"}, number_of_rooms(rooms) {}

TextMap LiveBattleStatLobbySeen::AsDictionary() const {
    return With(*this, {{"number_of_rooms", std::to_string(number_of_rooms)}});
}

LiveBattleStatJoinClicked::LiveBattleStatJoinClicked(std::string subject, int players, int coins)
    : LogStatModel{"live-battle-join-clicked"}, subject_code(std::move(subject)), number_of_players(players),
      total_coins(coins) {}

TextMap LiveBattleStatJoinClicked::AsDictionary() const {
    return With(*this, {{"subject_code", subject_code},
                        {"number_of_players", std::to_string(number_of_players)},
                        {"total_coins", std::to_string(total_coins)}});
}

LiveBattleStatStarted::LiveBattleStatStarted(std::string from)
    : LogStatModel{"live-battle-started"}, origin(std::move(from)) {}

TextMap LiveBattleStatStarted::AsDictionary() const {
    return With(*this, {{"origin", origin}});
}

LiveBattleStatStopClicked::LiveBattleStatStopClicked(std::string subject, int players, int place)
    : LogStatModel{"live-battle-stop-clicked"}, subject_code(std::move(subject)), number_of_players(players),
      leaderboard_ranking(place) {}

TextMap LiveBattleStatStopClicked::AsDictionary() const {
    return With(*this, {{"subject_code", subject_code},
                        {"number_of_players", std::to_string(number_of_players)},
                        {"leaderboard_ranking", std::to_string(leaderboard_ranking)}});
}

LiveBattleStatEndScreenSeen::LiveBattleStatEndScreenSeen(std::string subject, int players, int coins, int place)
    : LogStatModel{"live-battle-endscreen-seen"}, subject_code(std::move(subject)), number_of_players(players),
      total_coins(coins), leaderboard_ranking(place) {}

TextMap LiveBattleStatEndScreenSeen::AsDictionary() const {
    return With(*this, {{"subject_code", subject_code},
                        {"number_of_players", std::to_string(number_of_players)},
                        {"total_coins", std::to_string(total_coins)},
                        {"leaderboard_ranking", std::to_string(leaderboard_ranking)}});
}

}  // namespace Kelmo::App::LiveBattle
