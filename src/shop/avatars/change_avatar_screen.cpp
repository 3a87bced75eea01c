#include "shop/avatars/change_avatar_screen.h"
#include "engine/scene/setting.h"
#include "shop/tab/signals_goodie_shop.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ChangeAvatarScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(AvatarInventoryGrid,
    inject<&T::avatarManager>(),
    child<&T::avatarUI>("avatar"), child<&T::listBuilder>("avatars"),
    on<&T::ApplyModel>(SignalsGoodieShop::cmd_Screen_Change_Avatars_Ready),
    on<&T::AvatarChanged>(SignalsGoodieShop::cmd_Avatar_Inventory_Avatar_Item_Click))
DESCRIBE(ChangeAvatarScreen, applies<&T::PreloadModel>(), applies<&T::ApplyModel>())

void AvatarInventoryGrid::Preload() {
    if (const auto worn = avatarManager->GetAvatarUIModel()) UpdateAvatarUI(*worn);
}

void AvatarInventoryGrid::ApplyModel() {
    const std::size_t known = listBuilder->ChildCount();
    listBuilder->Ensure(avatarManager->avatars.size());
    for (std::size_t i = 0; i < listBuilder->Ensured; ++i) {
        const Ref<AvatarItemModel>& avatar = avatarManager->avatars[i];
        const Ref<AvatarItem> tile = listBuilder->Resolve<AvatarItem>(i, avatar->id);
        if (i >= known) tile->OnVisibleChange(false);  // until the view says that it is in sight
        avatar->HasCoins = false;
        avatar->IsClickable = true;
        avatar->ButtonModel = ButtonFor("", SignalsGoodieShop::cmd_Avatar_Inventory_Avatar_Item_Click, avatar);
        tile->ApplyModel(avatar, false);
        if (avatar->selected) currentAvatarItem = tile;
    }
}

void AvatarInventoryGrid::AvatarChanged(const Ref<AvatarItemModel>& avatar) {
    if (currentAvatarItem) currentAvatarItem->SetAvatarSelected(false);
    for (std::size_t i = 0; i < std::min(listBuilder->Ensured, avatarManager->avatars.size()); ++i) {
        if (*avatarManager->avatars[i] != *avatar) continue;
        currentAvatarItem = listBuilder->Resolve<AvatarItem>(i);
        currentAvatarItem->SetAvatarSelected(true);
    }
    UpdateAvatarUI(ViewOf(*avatar));
}

}  // namespace Kelmo
