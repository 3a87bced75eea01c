// The commands within the shops.
#pragma once

#include <string_view>

namespace Kelmo::SignalsGoodieShop {

// With a ShopAvatarViewerModel.
inline constexpr std::string_view cmd_Shop_Avatar_Viewer_Show_Default = "cmd://goodie-shop/avatar-viewer/show";
inline constexpr std::string_view cmd_Shop_Avatar_Viewer_Show_SetAvatarPrompt =
    "cmd://goodie-shop/avatar-viewer/set-avatar";
inline constexpr std::string_view cmd_Shop_Avatar_Viewer_Show_PurchasedConfirmation =
    "cmd://goodie-shop/avatar-viewer/buy-confirm";
inline constexpr std::string_view cmd_Shop_Avatar_Viewer_Show_SetAsProfile =
    "cmd://goodie-shop/avatar-viewer/set-avatar-confirm";
inline constexpr std::string_view cmd_Screen_Shop_Avatar_Bought = "cmd://goodie-shop/avatar/bought";

// With an AvatarItemModel.
inline constexpr std::string_view cmd_Avatar_Inventory_Avatar_Item_Click = "cmd://avatar-inventory/screen/avatar/click";
inline constexpr std::string_view cmd_Avatar_Inventory_Added = "cmd://avatar-inventory/avatar/added";

inline constexpr std::string_view cmd_Screen_Change_Avatars_Ready = "cmd://avatar-shop/screen/change-avatars/ready";
inline constexpr std::string_view model_ChangeAvatar_Show = "model://change-avatar/show";
inline constexpr std::string_view cmd_ChangeAvatar_Leave = "cmd://change-avatar/leave";

inline constexpr std::string_view cmd_Avatar_Grid_Show = "cmd://avatar-shop/grid/show";
inline constexpr std::string_view cmd_Goodie_Grid_Show = "cmd://goodie-shop/grid/show";
inline constexpr std::string_view cmd_Digital_Goodie_Grid_Show = "cmd://digital-goodie-shop/grid/show";
inline constexpr std::string_view cmd_Physical_Goodie_Grid_Show = "cmd://physical-goodie-shop/grid/show";

}  // namespace Kelmo::SignalsGoodieShop
