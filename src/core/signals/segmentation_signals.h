// The commands by which the look follows the child's age.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
enum class SegmentsEnum;
}

namespace Kelmo::SegmentationSignals {

inline constexpr Command<SegmentsEnum> model_Current{"model://segmentation/current"};
inline constexpr Command<> cmd_Switch{"cmd://segmentation/switch"};

}  // namespace Kelmo::SegmentationSignals
