#pragma once

#include <string_view>

namespace Kelmo::AvatarSignals {

// With false while a message box is open: two figures on one screen are one too many.
inline constexpr std::string_view cmd_toggle_avatar = "cmd://3dessentials/toggle_avatar";

}  // namespace Kelmo::AvatarSignals
