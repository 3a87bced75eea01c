#include "shop/goodies/goodie_grids.h"
#include "core/signals/home_signals.h"
#include "engine/scene/setting.h"
#include "navigation/route.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "shop/goodies/coming_soon_item.h"
#include "shop/goodies/goodie_shop_item.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(GoodieGrid,
    property<&T::itemsToInstantiateInOneTime>(),
    child<&T::goodieListBuilder>("goodies"), child<&T::scroll>("view"),
    applies<&T::ApplyModel>(),
    on<&T::OnPlayerDataChanged>(HomeSignals::cmd_playerdata_updated))
DESCRIBE(ShopInfoTile, inject<&T::explanation>())
DESCRIBE(GemInfoTile, extends<ShopInfoTile>(), inject<&T::explanation>())
DESCRIBE(PhysicalGoodieGrid,
    inject<&T::playerData>(),
    property<&T::shopInfoComponent, &T::gemInfoComponent, &T::rowsBeforComingSoonSection>(),
    child<&T::goodieListBuilder>("first"), child<&T::comingSoonListBuilder>("soon"),
    child<&T::secondGoodieListBuilder>("second"), child<&T::scroll>("view"), child<&T::cells>("first"),
    applies<&T::ApplyModel>(),
    on<&T::OnPlayerDataChanged>(HomeSignals::cmd_playerdata_updated))

static void RefreshBuyStates(Node& shelf) {
    for (const Ref<GoodieShopItem>& tile : shelf.GetAllBelow<GoodieShopItem>()) tile->RefreshItemBuyState();
}

void GoodieGrid::OnPlayerDataChanged() { RefreshBuyStates(*node); }

void GoodieGrid::OnEnabled() {
    scroll->SetVerticalNormalizedPosition(1);
    if (model) ApplyModel(model);  // it may have been left half made
}

void GoodieGrid::ApplyModel(const Ref<GoodiesShopManager>& shop) {
    model = shop;
    goodieListBuilder->Ensure(shop->goodies.size());
    if (making) making->Stop();
    if (IsRunning()) making = Start(MakeTiles());
}

Routine GoodieGrid::MakeTiles() {
    for (std::size_t i = 0; i < model->goodies.size(); ++i) {
        goodieListBuilder->Resolve<GoodieShopItem>(i)->ApplyModel(model->goodies[i], i);
        if ((i + 1) % itemsToInstantiateInOneTime == 0) co_await NextFrame();
    }
}

// ---- presents ----

void ShopInfoTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void ShopInfoTile::WhenClicked() {
    const Ref<Route> route = RouteTo(PhysicalGoodieInfoTileModalModel::Type, explanation);
    route->variationKey = VariationKey();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

// The explanation takes the first cell.
std::size_t PhysicalGoodieGrid::CountGoodieItemsForFirstRows() const {
    return std::min<std::size_t>(columns * rowsBeforComingSoonSection - 1, model->goodies.size());
}

void PhysicalGoodieGrid::OnResized() {
    if (model && columns != cells->Columns()) ApplyModel(model);
}

void PhysicalGoodieGrid::ApplyModel(const Ref<PhysicalGoodiesShopManager>& shop) {
    model = shop;
    node->LayOut();  // which says how wide the grids are
    gemInfoComponent.Get<GemInfoTile>(playerData->gems_enabled);
    shopInfoComponent.Get<ShopInfoTile>(!playerData->gems_enabled);
    columns = cells->Columns();
    const std::size_t above = CountGoodieItemsForFirstRows();
    FillFirstRows(above);
    FillOtherRows(above);

    comingSoonListBuilder->Ensure(shop->upcoming_goodies.size());
    for (std::size_t i = 0; i < shop->upcoming_goodies.size(); ++i)
        comingSoonListBuilder->Resolve<ComingSoonItem>(i)->ApplyModel(*shop->upcoming_goodies[i]);
    scroll->SetVerticalNormalizedPosition(1);
}

void PhysicalGoodieGrid::OnPlayerDataChanged() { RefreshBuyStates(*node); }

void PhysicalGoodieGrid::FillFirstRows(std::size_t count) {
    goodieListBuilder->Ensure(count);
    for (std::size_t i = 0; i < count; ++i)
        goodieListBuilder->Resolve<GoodieShopItem>(i)->ApplyModel(model->goodies[i], i + 1);
}

void PhysicalGoodieGrid::FillOtherRows(std::size_t first) {
    secondGoodieListBuilder->LazyEnsure(0);  // as many goodies as before need not be the same ones
    secondGoodieListBuilder->LazyEnsure(model->goodies.size() - first);
    for (std::size_t i = first; i < model->goodies.size(); ++i) {
        const auto show = [goodie = model->goodies[i], i](GoodieShopItem& tile) {
            tile.ApplyModel(goodie, i + 1);
            tile.OnVisibleChange(true);
        };
        secondGoodieListBuilder->LazyResolve<GoodieShopItem>(i - first, show);
    }
}

}  // namespace Kelmo
