#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::BouncySums {
class MultiplicationGameModel;
}

namespace Kelmo::BouncySums::BouncySumsSignals {

inline constexpr Command<Ref<MultiplicationGameModel>> OpenMulitplicationGame{"cmd://multiplication/open"};
inline constexpr Command<Ref<MultiplicationGameModel>> OpenMulitplicationGameMixedNumbers{
    "cmd://multiplication/open/mixedNumbers"};
inline constexpr Command<> PlayAgain{"cmd://multiplication/playagain"};
inline constexpr Command<> ShowEndLayout{"cmd://multiplication/show/end"};
inline constexpr Command<> ShowStartLayout{"cmd://multiplication/show/start"};
inline constexpr Command<> BackToStartFromGame{"cmd://multiplication/back/start/fromGame"};
inline constexpr Command<> BackToStartFromEnd{"cmd://multiplication/back/start/fromEnd"};

}  // namespace Kelmo::BouncySums::BouncySumsSignals
