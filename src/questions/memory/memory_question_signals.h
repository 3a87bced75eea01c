// How the cards of a memory question and their screen talk to each other.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

#include <string_view>

namespace Kelmo::App::Mission {
class MemoryItem;
}

namespace Kelmo::App::Mission::MemoryQuestionSignals {

inline constexpr Command<> cmd_Start_Question{"cmd://memory-question/start"};
inline constexpr Command<Ref<MemoryItem>> cmd_Card_Flip{"cmd://memory-question/card/flip"};         // picked
inline constexpr Command<Ref<MemoryItem>> cmd_Card_Stash{"cmd://memory-question/card/stash"};       // collected
inline constexpr Command<> cmd_Show_Collected_Cards{"cmd://memory-question/cards/show-collected"};  // or hide
inline constexpr Command<> cmd_Card_Kill_Animation{"cmd://memory-question/card/kill-animation"};

inline constexpr std::string_view sfx_First_Flip = "sfx://memory-question/first-flip-sound";
inline constexpr std::string_view sfx_Second_Flip = "sfx://memory-question/second-flip-sound";
inline constexpr std::string_view sfx_Correct_Flip = "sfx://memory-question/correct-flip-sound";
inline constexpr std::string_view sfx_Incorrect_Flip = "sfx://memory-question/incorrect-flip-sound";
inline constexpr std::string_view sfx_Flip_Loop = "sfx://memory-question/flip-loop";

}  // namespace Kelmo::App::Mission::MemoryQuestionSignals
