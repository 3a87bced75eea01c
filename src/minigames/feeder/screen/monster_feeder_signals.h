#pragma once

#include <string_view>

namespace Kelmo::MonsterFeederSignals {

inline constexpr std::string_view OpenMonsterFeederStartLayout = "cmd://monsterfeeder/start/open";
inline constexpr std::string_view StartMonsterFeederGame = "cmd://monsterfeeder/game/start";
inline constexpr std::string_view OpenMonsterFeederGame = "cmd://monsterfeeder/game/open";  // with a GameMode
inline constexpr std::string_view PlayAgain = "cmd://monsterfeeder/game/play-again";
inline constexpr std::string_view ChangeChosenMode = "cmd://monsterfeeder/change/mode";  // with a MonsterFeederToggle

}  // namespace Kelmo::MonsterFeederSignals
