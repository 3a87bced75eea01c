// The commands that lead to the shops.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::ShopSignals {

inline constexpr Command<> cmd_goodie_shop_start_goodieshop_tile_clicked{
    "cmd://goodie-shop/start-goodieshop-tile-clicked"};
inline constexpr Command<> cmd_avatar_avatarchange_start{"cmd://avatar/avatarchange/start"};
inline constexpr Command<> cmd_avatar_avatarchange_leave{"cmd://avatar/avatarchange/leave"};

}  // namespace Kelmo::ShopSignals
