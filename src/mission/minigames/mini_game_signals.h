// What the runner and the climber tell the mission in which they are a reward, and the other way round.
#pragma once

#include <string_view>

namespace Kelmo::SignalsThreeWayQ {

inline constexpr std::string_view cmd_Game_Finished = "cmd://3wayq/finished";  // with whether it was won
inline constexpr std::string_view cmd_Coin_Collected = "cmd://3wayq/coin/collected";
inline constexpr std::string_view cmd_Scene_Loaded_In_Memory = "cmd://3wayq/scene/memory/loaded";  // any game, by name
inline constexpr std::string_view cmd_Collect_Data_Params = "cmd://3wayq/Stats/collect/params";    // CollectDataPackage
inline constexpr std::string_view cmd_EndOfLevel_Level_Ended_Posted = "cmd://3wayq/level/end/ended/posted";

}  // namespace Kelmo::SignalsThreeWayQ

namespace Kelmo::ClimberSignals {

inline constexpr std::string_view cmd_Play = "cmd://climber/play";  // with whether it can be played again
inline constexpr std::string_view cmd_Close = "cmd://climber/close";
inline constexpr std::string_view cmd_Manager = "cmd://climber/manager";  // with an IClimberGame, once it is there
inline constexpr std::string_view cmd_LoadGeoRandom = "cmd://climber/loaded/loadGeoRandom";  // with a level
inline constexpr std::string_view cmd_InitialCoinCount = "cmd://climber/initialCoinCount";
inline constexpr std::string_view cmd_CoinCollected = "cmd://climber/coinCollected";
inline constexpr std::string_view cmd_NextLevel = "cmd://climber/level/nextlevel";
inline constexpr std::string_view cmd_Game_Finished = "cmd://climber/game/finished";  // with an IClimberGame
inline constexpr std::string_view cmd_Level_Ended_Posted = "cmd://climber/level/end/ended/posted";

}  // namespace Kelmo::ClimberSignals
