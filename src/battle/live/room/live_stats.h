// What the app's makers count of live battles.
#pragma once

#include "core/signals/log_stat_model.h"

namespace Kelmo::App::LiveBattle {

struct LiveBattleStatTileClicked : LogStatModel {
    LiveBattleStatTileClicked() : LogStatModel{"live-battle-tile-clicked"} {}
};

struct LiveBattleStatNextRoundSeen : LogStatModel {
    LiveBattleStatNextRoundSeen() : LogStatModel{"live-battle-next-round-seen"} {}
};

struct LiveBattleStatLobbySeen : LogStatModel {
    explicit LiveBattleStatLobbySeen(int rooms);
    TextMap AsDictionary() const;

    int number_of_rooms;
};

struct LiveBattleStatJoinClicked : LogStatModel {
    LiveBattleStatJoinClicked(std::string subject, int players, int coins);
    TextMap AsDictionary() const;

    std::string subject_code;
    int number_of_players, total_coins;
};

struct LiveBattleStatStarted : LogStatModel {
    explicit LiveBattleStatStarted(std::string from);
    TextMap AsDictionary() const;

    std::string origin;
};

struct LiveBattleStatStopClicked : LogStatModel {
    LiveBattleStatStopClicked(std::string subject, int players, int place);
    TextMap AsDictionary() const;

    std::string subject_code;
    int number_of_players, leaderboard_ranking;
};

struct LiveBattleStatEndScreenSeen : LogStatModel {
    LiveBattleStatEndScreenSeen(std::string subject, int players, int coins, int place);
    TextMap AsDictionary() const;

    std::string subject_code;
    int number_of_players, total_coins, leaderboard_ranking;
};

}  // namespace Kelmo::App::LiveBattle
