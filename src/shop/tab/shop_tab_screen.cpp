#include "shop/tab/shop_tab_screen.h"
#include "core/signals/home_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "shop/tab/signals_goodie_shop.h"
#include "ui/images/images_enum.h"

namespace Kelmo {

DESCRIBE(ShopManager,
    json<&T::is_limited, &T::avatar_shop, &T::gift_shop, &T::physical_goodies, &T::digital_goodies>(),
    tells<&T::ProvideSpec>())
DESCRIBE(ShopTabScreen,
    inject<&T::babel, &T::playerDataModel, &T::playerPrefManager>(),
    child<&T::toggleGroup>("keys"), child<&T::headerCanvasGroup>("keys"), child<&T::tabAvatars>(),
    child<&T::tabGoodies>(), child<&T::tabPhysicalGoodies>(), child<&T::routeSwitcher>("shelves"),
    child<&T::localSpinner>("spinner"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::ShowAvatarGrid>(SignalsGoodieShop::cmd_Avatar_Grid_Show),
    on<&T::ShowGoodieGrid>(SignalsGoodieShop::cmd_Goodie_Grid_Show),
    on<&T::ShowDigitalGoodieGrid>(SignalsGoodieShop::cmd_Digital_Goodie_Grid_Show),
    on<&T::ShowPhysicalGoodieGrid>(SignalsGoodieShop::cmd_Physical_Goodie_Grid_Show))

static constexpr const char* avatarShelf = "AvatarToCollectList";

// The server works out how near the child is to each goodie, so those are asked for anew.
static Ref<Route> RouteToShelf(const char* href_type, const Ref<ApiAction>& link, bool no_cache = true) {
    if (!link) return nullptr;
    const auto route = Make<Route>(href_type, link->href);
    route->no_cache = no_cache;
    return route;
}

Ref<Route> ShopManager::AvatarRoute() const { return RouteToShelf(avatarShelf, avatar_shop, false); }
Ref<Route> ShopManager::GiftsRoute() const { return RouteToShelf("GiftShopList", gift_shop); }
Ref<Route> ShopManager::PhysicalGoodieRoute() const { return RouteToShelf("ShopPage", physical_goodies); }
Ref<Route> ShopManager::DigitalGoodieRoute() const { return RouteToShelf("DigitalList", digital_goodies); }

void ShopTabScreen::AfterAwake() {
    routeSwitcher->onGivenUp.Add(*this, [this] { LeaveEmptyShelf(); });
}

// Its goods will not come. A tap on its key asks for them again.
void ShopTabScreen::LeaveEmptyShelf() {
    const bool hasAvatars = routeSwitcher->CurrentRoute()->route->href_type == avatarShelf;
    routeSwitcher->UnloadCurrentRoute();
    tabAvatars->SetToggleState(!hasAvatars);
}

void ShopTabScreen::OnEnabled() { bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true); }

void ShopTabScreen::PreloadModel(const Ref<ShopManager>&) {
    if (!model) localSpinner->StartAnimation();
}

void ShopTabScreen::ApplyModel(const Ref<ShopManager>& shop) {
    using namespace SignalsGoodieShop;
    model = shop;
    if (!IsRunning()) return;  // the child has gone on to another tab, whose counters stay
    tabAvatars->ApplyModel({toggleGroup, babel->GetText("Avatars"), cmd_Avatar_Grid_Show, ImagesEnum::AvatarsShopTab});
    tabGoodies->node->SetActive(shop->is_limited);
    if (shop->is_limited)
        tabGoodies->ApplyModel({toggleGroup, babel->GetText("Crafts"), cmd_Digital_Goodie_Grid_Show, ImagesEnum::Dye});
    tabPhysicalGoodies->ApplyModel({toggleGroup, babel->GetText("Goodies"),
                                    shop->is_limited ? cmd_Physical_Goodie_Grid_Show : cmd_Goodie_Grid_Show,
                                    ImagesEnum::GoodiesShopTab});
    headerCanvasGroup->alpha = 1;

    const bool followsGem = playerDataModel->gems_enabled &&
                            playerPrefManager->DeleteOldKeyIfContains(PlayerPrefManager::KEY_GEM_ANIMATION);
    (followsGem ? tabPhysicalGoodies : tabAvatars)->SetToggleState(true);
}

void ShopTabScreen::LoadTab(Ref<Route> (ShopManager::*routeOf)() const, bool costsGems) {
    const Ref<Route> route = model ? ((*model).*routeOf)() : nullptr;
    if (!route) return;
    localSpinner->StartAnimation();
    const auto stop = Guarded(*this, [this] { localSpinner->StopAnimation(); });
    routeSwitcher->ApplyRoute(route, stop, stop);
    bus->Publish(costsGems ? HomeSignals::cmd_playerdata_gem_header : HomeSignals::cmd_playerdata_coins_exp_header,
                 true);
}

}  // namespace Kelmo
