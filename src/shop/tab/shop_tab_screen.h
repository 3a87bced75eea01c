// The shop tab: a stall with two or three shelves, of which one is shown.
#pragma once

#include "core/i18n/babel.h"
#include "engine/canvas/groups.h"
#include "home/player/player_data_model.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"
#include "net/storage/player_pref_manager.h"
#include "shop/tab/tab_header.h"
#include "ui/buttons/toggle_groups.h"
#include "ui/containers/route_switcher.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class ShopManager : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("Shop"); }

    Ref<Route> AvatarRoute() const;
    Ref<Route> GiftsRoute() const;
    Ref<Route> PhysicalGoodieRoute() const;
    Ref<Route> DigitalGoodieRoute() const;

    bool is_limited = false;  // there are crafts, and goodies that run out
    Ref<ApiAction> avatar_shop, gift_shop, physical_goodies, digital_goodies;
};

class ShopTabScreen : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<ShopManager>&);
    void ApplyModel(const Ref<ShopManager>&);

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void LeaveEmptyShelf();
    void ShowAvatarGrid() { LoadTab(&ShopManager::AvatarRoute, false); }
    void ShowGoodieGrid() { LoadTab(&ShopManager::GiftsRoute, false); }
    void ShowDigitalGoodieGrid() { LoadTab(&ShopManager::DigitalGoodieRoute, false); }
    void ShowPhysicalGoodieGrid() { LoadTab(&ShopManager::PhysicalGoodieRoute, true); }
    void LoadTab(Ref<Route> (ShopManager::*routeOf)() const, bool costsGems);

    Ref<Babel> babel;
    Ref<PlayerDataModel> playerDataModel;
    Ref<PlayerPrefManager> playerPrefManager;
    Ref<KelmoToggleGroup> toggleGroup;
    Ref<CanvasGroup> headerCanvasGroup;
    Ref<TabHeader> tabAvatars, tabGoodies, tabPhysicalGoodies;  // the second is that of the crafts
    Ref<RouteSwitcher> routeSwitcher;
    Ref<LocalSpinner> localSpinner;
    Ref<ShopManager> model;
};

}  // namespace Kelmo
