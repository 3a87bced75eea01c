// The commands within the shops.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class AvatarItemModel;
class ShopAvatarViewerModel;
}  // namespace Kelmo

namespace Kelmo::SignalsGoodieShop {

// With a ShopAvatarViewerModel.
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Shop_Avatar_Viewer_Show_Default{
    "cmd://goodie-shop/avatar-viewer/show"};
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Shop_Avatar_Viewer_Show_SetAvatarPrompt{
    "cmd://goodie-shop/avatar-viewer/set-avatar"};
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Shop_Avatar_Viewer_Show_PurchasedConfirmation{
    "cmd://goodie-shop/avatar-viewer/buy-confirm"};
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Shop_Avatar_Viewer_Show_SetAsProfile{
    "cmd://goodie-shop/avatar-viewer/set-avatar-confirm"};
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Screen_Shop_Avatar_Bought{"cmd://goodie-shop/avatar/bought"};
inline constexpr Command<Ref<ShopAvatarViewerModel>> cmd_Screen_Shop_Avatar_TooDear{
    "cmd://goodie-shop/avatar/too-dear"};

// With an AvatarItemModel.
inline constexpr Command<Ref<AvatarItemModel>> cmd_Avatar_Inventory_Avatar_Item_Click{
    "cmd://avatar-inventory/screen/avatar/click"};
inline constexpr Command<Ref<AvatarItemModel>> cmd_Avatar_Inventory_Added{"cmd://avatar-inventory/avatar/added"};

inline constexpr Command<> cmd_Screen_Change_Avatars_Ready{"cmd://avatar-shop/screen/change-avatars/ready"};
inline constexpr Command<> model_ChangeAvatar_Show{"model://change-avatar/show"};
inline constexpr Command<> cmd_ChangeAvatar_Leave{"cmd://change-avatar/leave"};

inline constexpr Command<> cmd_Avatar_Grid_Show{"cmd://avatar-shop/grid/show"};
inline constexpr Command<> cmd_Goodie_Grid_Show{"cmd://goodie-shop/grid/show"};
inline constexpr Command<> cmd_Digital_Goodie_Grid_Show{"cmd://digital-goodie-shop/grid/show"};
inline constexpr Command<> cmd_Physical_Goodie_Grid_Show{"cmd://physical-goodie-shop/grid/show"};

}  // namespace Kelmo::SignalsGoodieShop
