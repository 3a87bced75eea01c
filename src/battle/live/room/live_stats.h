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

struct LiveBattleStatLobbySeen {
    int number_of_rooms;
    TextMap AsDictionary() const;
};

struct LiveBattleStatJoinClicked {
    std::string subject_code;
    int number_of_players, total_coins;
    TextMap AsDictionary() const;
};

struct LiveBattleStatStarted {
    std::string origin;
    TextMap AsDictionary() const;
};

struct LiveBattleStatStopClicked {
    std::string subject_code;
    int number_of_players, leaderboard_ranking;
    TextMap AsDictionary() const;
};

struct LiveBattleStatEndScreenSeen {
    std::string subject_code;
    int number_of_players, total_coins, leaderboard_ranking;
    TextMap AsDictionary() const;
};

}  // namespace Kelmo::App::LiveBattle
