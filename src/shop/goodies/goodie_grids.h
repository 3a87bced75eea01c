// The shelves with goodies.
#pragma once

#include "core/builders/laizy_component.h"
#include "core/builders/list_builder.h"
#include "engine/canvas/layout.h"
#include "home/player/player_data_model.h"
#include "navigation/screen_interfaces.h"
#include "shop/goodies/goodie_modals.h"
#include "shop/goodies/goodie_models.h"
#include "shop/goodies/goodie_shop_item.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

// Crafts, or gifts.
class GoodieGrid : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoodiesShopManager>&);

private:
    void OnEnabled() override;
    Routine MakeTiles();

    Ref<ListBuilder> goodieListBuilder;
    Ref<ScrollRectPro> scroll;
    int itemsToInstantiateInOneTime = 7;

    Ref<GoodiesShopManager> model;
    Ref<RoutineJob> making;
};

// The tile that explains the shop, in coins or in gems.
class ShopInfoTile : public BehaviourV2 {
    DESCRIBED

    void AfterAwake() override;
    void WhenClicked();

    Ref<PhysicalGoodieInfoTileModalModel> explanation;
    std::string variationKey;
};

// Presents, with those that are yet to come between their rows.
class PhysicalGoodieGrid : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<PhysicalGoodiesShopManager>&);

private:
    void OnEnabled() override { scroll->SetVerticalNormalizedPosition(1); }
    void OnResized() override;
    int GetNumberOfItemsInOneRow() const;
    std::size_t CountGoodieItemsForFirstRows() const;
    void Fill(ListBuilder&, std::size_t first, std::size_t end);

    Ref<PlayerDataModel> playerData;
    Ref<ListBuilder> goodieListBuilder, comingSoonListBuilder, secondGoodieListBuilder;
    Ref<ScrollRectPro> scroll;
    Ref<Grid> grid, secondGrid;
    LaizyComponent shopInfoComponent, gemInfoComponent;
    int rowsBeforComingSoonSection = 2;

    Ref<PhysicalGoodiesShopManager> model;
};

}  // namespace Kelmo
