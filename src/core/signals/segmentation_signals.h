// The commands by which the look follows the child's age.
#pragma once

#include <string_view>

namespace Kelmo::SegmentationSignals {

inline constexpr std::string_view model_Current = "model://segmentation/current";
inline constexpr std::string_view cmd_Switch = "cmd://segmentation/switch";

}  // namespace Kelmo::SegmentationSignals
