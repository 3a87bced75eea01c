// The shelves with goodies.
#pragma once

#include "core/builders/laizy_component.h"
#include "core/builders/lazy_list_builder.h"
#include "core/builders/list_builder.h"
#include "engine/canvas/layout.h"
#include "home/player/player_data_model.h"
#include "navigation/screen_interfaces.h"
#include "shop/goodies/goodie_modals.h"
#include "shop/goodies/goodie_models.h"
#include "shop/goodies/goodie_shop_item.h"
#include "ui/layout/growing.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

// Crafts, or gifts.
class GoodieGrid : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoodiesShopManager>&);
    void OnPlayerDataChanged();

private:
    void OnEnabled() override;
    Routine MakeTiles();

    Ref<ListBuilder> goodieListBuilder;
    Ref<ScrollRectPro> scroll;
    int itemsToInstantiateInOneTime = 7;

    Ref<GoodiesShopManager> model;
    Ref<RoutineJob> making;
};

// The tile that explains the shop. Its template has the words.
class ShopInfoTile : public BehaviourV2 {
    DESCRIBED
public:
    void WhenClicked();

protected:
    Ref<PhysicalGoodieInfoTileModalModel> explanation;

private:
    void AfterAwake() override;
    virtual const char* VariationKey() const { return "shop_info_modal"; }
};

// The same for a child who pays with gems.
class GemInfoTile : public ShopInfoTile {
    DESCRIBED
    const char* VariationKey() const override { return ""; }
};

// Presents, with those that are yet to come between their rows.
class PhysicalGoodieGrid : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<PhysicalGoodiesShopManager>&);
    void OnPlayerDataChanged();

private:
    void OnEnabled() override { scroll->SetVerticalNormalizedPosition(1); }
    void OnResized() override;
    std::size_t CountGoodieItemsForFirstRows() const;
    void FillFirstRows(std::size_t count);
    void FillOtherRows(std::size_t first);

    Ref<PlayerDataModel> playerData;
    Ref<ListBuilder> goodieListBuilder, comingSoonListBuilder;
    Ref<LazyListBuilder> secondGoodieListBuilder;  // it may be long, and begins out of sight
    Ref<ScrollRectPro> scroll;
    Ref<StretchedCells> cells;
    LaizyComponent shopInfoComponent, gemInfoComponent;
    int rowsBeforComingSoonSection = 2;
    int columns = 0;  // for which the goodies were shared out

    Ref<PhysicalGoodiesShopManager> model;
};

}  // namespace Kelmo
