#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::Signals3DEssentials {

// An Avatar3DController has been switched on, and can be asked for a figure.
inline constexpr Command<> cmd_avatar_ready_to_load{"cmd://3dessentials/avatar_ready_to_load"};
// With true: the current user's figure is in its place.
inline constexpr Command<bool> cmd_model_loaded{"cmd://3dessentials/model/loaded"};
// With the name of the figure that a game is to show.
inline constexpr Command<std::string> cmd_3dAvatarName{"cmd://3dessentials/3d_avatar_name"};
// With false while a message box is open: two figures on one screen are one too many.
inline constexpr Command<bool> cmd_toggle_avatar{"cmd://3dessentials/toggle_avatar"};

}  // namespace Kelmo::Signals3DEssentials
