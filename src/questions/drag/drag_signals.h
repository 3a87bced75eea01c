// The commands and sounds of all questions with chips.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

#include <string_view>

namespace Kelmo::App::Mission {
class DragItem;
}

namespace Kelmo::App::Mission::DragnDropSignals {

// Whenever a chip has come to rest, in a gap or at home; the Ref<DragItem>.
inline constexpr Command<Ref<DragItem>> DRAGGABLEDROPPED{"cmd://dragndrop-question/draggable-dropped"};
inline constexpr Command<> cmd_Feedback_Finished{"cmd://question/dnd-question/feedback/finished"};

inline constexpr std::string_view pick_up = "sfx://dnd-question/pick-up";
inline constexpr std::string_view drop_start = "sfx://dnd-question/drop-start";
inline constexpr std::string_view drop_end = "sfx://dnd-question/drop-end";
inline constexpr std::string_view slot_lightup = "sfx://dnd-question/slot-lighup";
inline constexpr std::string_view correct = "sfx://dnd-question/correct";
inline constexpr std::string_view incorrect = "sfx://dnd-question/incorrect";
inline constexpr std::string_view corrected = "sfx://dnd-question/corrected";

}  // namespace Kelmo::App::Mission::DragnDropSignals
