// The commands of the games and effects within a mission.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
struct Color;
}

namespace Kelmo::GameSignals {

inline constexpr Command<> cmd_lane_chooser_play{"cmd://lane-chooser/play"};
inline constexpr Command<> cmd_lane_chooser_load{"cmd://lane-chooser/load"};
inline constexpr Command<> cmd_lane_chooser_question_proxy_show{"cmd://lane-chooser/question-proxy/show"};
inline constexpr Command<> cmd_lane_chooser_next{"cmd://lane-chooser/next"};
inline constexpr Command<bool> cmd_mission_header_minigame_show{"cmd://mission/header/minigame/show"};
inline constexpr Command<> cmd_climber_app_play{"cmd://climber/app/play"};
inline constexpr Command<> cmd_climber_load{"cmd://climber/load"};
inline constexpr Command<> cmd_climber_question_proxy_show{"cmd://climber/question-proxy/show"};
inline constexpr Command<> cmd_freeze_gun_freeze{"cmd://freeze-gun/freeze"};
inline constexpr Command<> cmd_freeze_gun_unfreeze{"cmd://freeze-gun/unfreeze"};
inline constexpr Command<Color> cmd_freeze_gun_set_color{"cmd://freeze-gun/set-color"};
inline constexpr Command<> cmd_3wayq_mission_header_pause_click{"cmd://3wayq/mission-header/pause/click"};
inline constexpr Command<> cmd_minigame_skip_click{"cmd://minigame/skip/click"};
inline constexpr Command<> cmd_3wayq_incorrect_question_next{"cmd://3wayq/incorrect/question/next"};
inline constexpr Command<> cmd_motivational_message_correct{"cmd://motivational-message/correct"};
inline constexpr Command<> cmd_motivational_message_incorrect{"cmd://motivational-message/incorrect"};
inline constexpr Command<> cmd_motivational_message_Ends{"cmd://motivational-message/Ends"};

}  // namespace Kelmo::GameSignals
