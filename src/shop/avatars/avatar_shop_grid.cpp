#include "core/audio/audio_signals.h"
#include "core/builders/lazy_list_builder.h"
#include "engine/scene/setting.h"
#include "home/avatar_tile/avatar_item.h"
#include "home/player/player_data_model.h"
#include "navigation/screen_interfaces.h"
#include "shop/avatars/avatar_managers.h"
#include "shop/tab/signals_goodie_shop.h"
#include "ui/avatars/avatar_item_model.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

// The shelf with the avatars that are for sale.
class AvatarShopGrid : public RouteScreen {
    DESCRIBED

    void OnEnabled() override;
    void ApplyModel(const Ref<AvatarsShopManager>&);
    void BuildGrid();
    void Offer(AvatarItem&, std::size_t index, bool rotateZ);

    Ref<PlayerDataModel> playerData;
    Ref<AvatarsShopManager> avatarShopManager;
    Ref<LazyListBuilder> avatarListBuilder;
    Ref<Node> goAvatarsGrid, goNoAvatarsText;
    std::map<std::size_t, Ref<AvatarItem>> tiles;  // that have been made, by their index
};

DESCRIBE(AvatarShopGrid,
    inject<&T::playerData, &T::avatarShopManager>(),
    child<&T::avatarListBuilder>("avatars"), child<&T::goAvatarsGrid>("view"), child<&T::goNoAvatarsText>("allBought"),
    applies<&T::ApplyModel>())

void AvatarShopGrid::OnEnabled() {
    const std::size_t shown = avatarListBuilder->Count();
    if (shown == 0) return;
    if (shown != avatarShopManager->avatars.size())
        bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/menu", "sfx://music/bossanova", 4});
    ApplyModel(avatarShopManager);
}

void AvatarShopGrid::ApplyModel(const Ref<AvatarsShopManager>& manager) {
    goNoAvatarsText->SetActive(manager->avatars.empty());
    goAvatarsGrid->SetActive(!manager->avatars.empty());
    if (IsRunning()) BuildGrid();
}

void AvatarShopGrid::BuildGrid() {
    const std::size_t count = avatarShopManager->avatars.size();
    if (avatarListBuilder->Count() == count) {  // the same avatars, but the child may have other coins now
        for (const auto& [index, tile] : tiles) Offer(*tile, index, false);
        return;
    }
    tiles.clear();
    avatarListBuilder->LazyEnsure(count);
    for (std::size_t i = 0; i < count; ++i)
        avatarListBuilder->LazyResolve<AvatarItem>(i, [this, i](AvatarItem& tile) {
            tiles[i] = tile;
            Offer(tile, i, true);
        });
}

void AvatarShopGrid::Offer(AvatarItem& tile, std::size_t index, bool rotateZ) {
    if (index >= avatarShopManager->avatars.size()) return;
    const Ref<AvatarItemModel>& avatar = avatarShopManager->avatars[index];
    const auto viewer = Make<ShopAvatarViewerModel>();
    viewer->avatarItemModel = avatar;
    if (playerData->total_coins < avatar->cost) viewer->shopState = EAvatarShopState::NotEnoughCoins;
    avatar->HasCoins = avatar->IsClickable = true;
    avatar->ButtonModel = ButtonFor("", SignalsGoodieShop::cmd_Shop_Avatar_Viewer_Show_Default, viewer);
    tile.node->name = avatar->id;
    tile.ApplyModel(avatar, rotateZ);
}

}  // namespace Kelmo
