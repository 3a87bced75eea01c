#include "battle/live/room/live_stats.h"

namespace Kelmo::App::LiveBattle {

static TextMap Stat(const char* event_name, TextMap fields) {
    for (const auto& [name, value] : LogStatModel{event_name}.AsDictionary()) fields[name] = value;
    return fields;
}

TextMap LiveBattleStatLobbySeen::AsDictionary() const {
    return Stat("live-battle-lobby-seen", {{"number_of_rooms", std::to_string(number_of_rooms)}});
}

TextMap LiveBattleStatJoinClicked::AsDictionary() const {
    return Stat("live-battle-join-clicked", {{"subject_code", subject_code},
                                             {"number_of_players", std::to_string(number_of_players)},
                                             {"total_coins", std::to_string(total_coins)}});
}

TextMap LiveBattleStatStarted::AsDictionary() const { return Stat("live-battle-started", {{"origin", origin}}); }

TextMap LiveBattleStatStopClicked::AsDictionary() const {
    return Stat("live-battle-stop-clicked", {{"subject_code", subject_code},
                                             {"number_of_players", std::to_string(number_of_players)},
                                             {"leaderboard_ranking", std::to_string(leaderboard_ranking)}});
}

TextMap LiveBattleStatEndScreenSeen::AsDictionary() const {
    return Stat("live-battle-endscreen-seen", {{"subject_code", subject_code},
                                               {"number_of_players", std::to_string(number_of_players)},
                                               {"total_coins", std::to_string(total_coins)},
                                               {"leaderboard_ranking", std::to_string(leaderboard_ranking)}});
}

}  // namespace Kelmo::App::LiveBattle
