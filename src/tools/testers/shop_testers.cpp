#include "account/users/base_user.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "engine/objects/random.h"
#include "home/avatar_tile/avatar_item.h"
#include "home/avatar_tile/generic_coins_counter.h"
#include "home/player/player_data_model.h"
#include "shop/avatars/avatar_managers.h"
#include "shop/avatars/change_avatar_screen.h"
#include "shop/goodies/coming_soon_item.h"
#include "shop/goodies/goodie_grids.h"
#include "shop/goodies/goodie_modals.h"
#include "shop/goodies/goodie_shop_item.h"
#include "shop/tab/tab_header.h"
#include "tools/controls/tool_control.h"
#include "tools/testers/testers.h"
#include "ui/scroll/scroll_checkers.h"
#include "ui/scroll/scroll_rect_pro.h"
#include "ui/skeletons/luifelbits.h"

namespace Kelmo::TDD {

// So that a case looks the same whatever has run before it.
static void PrepareShop(const Tester& tester, int coins) {
    Random::Seed(0);
    tester.Injected<PlayerDataModel>()->total_coins = coins;
}

// ---- Avatars

static void ShowCollection(Tester& tester, const Json& data, const char* figure, const std::string& picture) {
    const auto child = Make<ChildUser>();
    child->avatar_3d_name = figure;
    child->avatar_url = tester.Injected<IConfiguration>()->HTTP_TestServerUrl() + "/m0ck/media/avatars/" + picture;
    tester.bus->Publish(UserSignals::model_CurrentUser, child);
    tester.Modelize<AvatarInventoryManager>(data);
    tester.Subject<AvatarInventoryGrid>().Preload();
}

static void ApplyInventory(Tester& tester, const Json& data) {
    ShowCollection(tester, data, "owl", "avatar.png");
    tester.Subject<AvatarInventoryGrid>().ApplyModel();
}

class ux_ChangeAvatarScreen : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel(const Json& data) { ShowCollection(*this, data, "default", "q-avatar_49.png"); }

    void WhenUserChanged() {
        bus->DelayedPublish("model://change-avatar/show");
        ExecuteInNextFrame([this] { bus->DelayedPublish(LoginSignals::cmd_Logout); });
    }
};

DESCRIBE(ux_ChangeAvatarScreen, extends<ComponentTesterV2>(), action<&T::ApplyModel>(),
         on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

static void ApplyAvatarShop(Tester& tester, const Json& data) {
    PrepareShop(tester, 100);
    tester.Injected<Router>()->ApplyModel(tester.node->Find("grid"), AvatarsShopManager::Description(),
                                          tester.Modelize<AvatarsShopManager>(data));
}

static void ApplyShopTab(Tester& tester, const Json& data) {
    tester.Subject<App::UI::Luifelbits>().StopAnimationForTest();
    ApplyAvatarShop(tester, data);
}

static void ApplyAvatarItem(Tester& tester, const Json& data) {
    PrepareShop(tester, 75000);
    tester.Subject<AvatarItem>().ApplyModel(tester.Modelize<AvatarItemModel>(data), true);
    tester.Subject<AvatarItem>().OnVisibleChange(true);
}

static void ApplyViewer(Tester& tester, const Json& data) {
    tester.Injected<PlayerDataModel>()->total_coins = data.at("playerCoins");
    AppliesByRoute<ShopAvatarViewerModel>(tester, data);
}

// ---- Goodies

class ux_GoodieShopItem : public ComponentTesterV2 {
    DESCRIBED

    void PrepareEnv(const Json& data) {
        if (!initialPlayerCoins) initialPlayerCoins = playerDataModel->total_coins;
        PrepareShop(*this, data.at("test_coins"));
        ApplyModel(data);
    }

    void ApplyModel(const Json& data) {
        playerDataModel->gems_enabled = false;
        Subject<GoodieShopItem>().ApplyModel(Modelize<GoodieShopItemModel>(data), 0);
        Subject<GoodieShopItem>().OnVisibleChange(true);
    }

    void OnDisabled() override {
        if (initialPlayerCoins) playerDataModel->total_coins = *initialPlayerCoins;
    }

    Ref<PlayerDataModel> playerDataModel;
    std::optional<int> initialPlayerCoins;
};

DESCRIBE(ux_GoodieShopItem, extends<ComponentTesterV2>(), inject<&T::playerDataModel>(),
         action<&T::PrepareEnv, &T::ApplyModel>())

template <class Grid, class Manager>
static void AppliesGoodies(Tester& tester, const Json& data) {
    PrepareShop(tester, 100);
    Applies<Grid, Manager>(tester, data);
    tester.node->stage.LayOut();
    tester.Subject<VisibilityScrollChecker>().CheckVisibility();
}

static void ApplyStillGoodies(Tester& tester, const Json& data) {
    tester.Subject<ScrollRectPro>().SetEnabled(false);
    AppliesGoodies<GoodieGrid, GoodiesShopManager>(tester, data);
}

// ---- Small things

class ux_GenericCoinsCounter : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel() { Subject<GenericCoinsCounter>().ApplyModel("4", ""); }

    void OnUpdate(float) override {
        if (WasTyped(node->stage, "r"))
            Subject<GenericCoinsCounter>().ApplyModel(std::to_string(Random::Below(100'000)), "");
    }
};

DESCRIBE(ux_GenericCoinsCounter, extends<ComponentTesterV2>(), action<&T::ApplyModel>())

static void ApplyTabHeader(Tester& tester, const Json& data) {
    tester.Subject<TabHeader>().ApplyModel(
        {.txt = TextAt(data, "txt"), .icon = ValueAt(data, "icon", ImagesEnum::NoImage)});
}

TesterTable ShopTesters() {
    const std::string avatars = "anchors=fill\ngrid: avatar_shop_grid";
    return {"shop", {
        {"ux_StudentShopTab", avatars + " offsets=0,0,0,-320\nawning: marquise", ApplyShopTab},
        {"ux_HeaderTab", "shop_tab_header size=320,116", ApplyTabHeader},
        OwnClass("ux_GenericCoinsCounter", "generic_coins_counter"),
        {"ux_AvatarShopGrid", avatars, ApplyAvatarShop},
        {"ux_AvatarItem", "avatar_item", ApplyAvatarItem},
        {"ux_ShopAvatarViewer", "avatar_viewer_screen", ApplyViewer},
        {"ux_GoodieGrid", "goodie_grid", ApplyStillGoodies},
        {"ux_PhysicalGoodieGrid", "physical_goodie_grid",
         AppliesGoodies<PhysicalGoodieGrid, PhysicalGoodiesShopManager>},
        OwnClass("ux_GoodieShopItem", "goodie_tile"),
        {"ux_PurchaseModal", "purchase_modal", Applies<PurchaseModal, ModalGoodieModel>},
        {"ux_ComingSoonItem", "coming_soon_tile", Applies<ComingSoonItem, ComingSoonItemModel>},
        {"ux_ShopInfoTile", "size=492,560\ntile: shop_info_tile", AsBuilt},
        {"ux_AvatarInventoryGrid", "change_avatar_screen", ApplyInventory},
        OwnClass("ux_ChangeAvatarScreen", "change_avatar_screen"),
    }};
}

}  // namespace Kelmo::TDD
