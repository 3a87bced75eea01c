// The commands that lead to the shops.
#pragma once

#include <string_view>

namespace Kelmo::ShopSignals {

inline constexpr std::string_view cmd_goodie_shop_start_goodieshop_tile_clicked =
    "cmd://goodie-shop/start-goodieshop-tile-clicked";
inline constexpr std::string_view cmd_avatar_avatarchange_start = "cmd://avatar/avatarchange/start";
inline constexpr std::string_view cmd_avatar_avatarchange_leave = "cmd://avatar/avatarchange/leave";

}  // namespace Kelmo::ShopSignals
