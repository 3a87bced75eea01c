// The commands about trophies, for battles that want to show one.
#pragma once

#include "home/trophies/trophy_models.h"

namespace Kelmo::App::Battle::TrophySignals {

using namespace Kelmo::ActivitySignals;

inline constexpr std::string_view cmd_AchievementModal_Show = cmd_Modal_Show;
inline constexpr std::string_view cmd_AchievementModalAchieved_Show = cmd_Modal_Achieved_Show;
inline constexpr std::string_view cmd_Trophy_Show = cmd_Trophies_Show;
inline constexpr std::string_view cmd_Trophy_Update = cmd_Trophies_Update;
inline constexpr std::string_view cmd_trophy_collect = cmd_Collect;
inline constexpr std::string_view cmd_trophy_collect_clicked = cmd_Collect_Clicked;
inline constexpr std::string_view cmd_trophy_collected = cmd_Collected;
inline constexpr std::string_view cmd_trophy_cabinet_show = cmd_Cabinet_Show;

}  // namespace Kelmo::App::Battle::TrophySignals
