#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class GameMode;
class MonsterFeederToggle;
}  // namespace Kelmo

namespace Kelmo::MonsterFeederSignals {

inline constexpr Command<> OpenMonsterFeederStartLayout{"cmd://monsterfeeder/start/open"};
inline constexpr Command<> StartMonsterFeederGame{"cmd://monsterfeeder/game/start"};
inline constexpr Command<Ref<GameMode>> OpenMonsterFeederGame{"cmd://monsterfeeder/game/open"};
inline constexpr Command<> PlayAgain{"cmd://monsterfeeder/game/play-again"};
inline constexpr Command<Ref<MonsterFeederToggle>> ChangeChosenMode{"cmd://monsterfeeder/change/mode"};

}  // namespace Kelmo::MonsterFeederSignals
