#include "shop/goodies/goodie_shop_item.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/contracts.h"
#include "ui/images/icon_color.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(ShopBubble,
    inject<&T::babel>(), property<&T::colors>(),
    child<&T::imageReference>("sign"), child<&T::title>("label"), child<&T::shimmer>())
DESCRIBE(StockMessage,
    property<&T::colors>(),
    child<&T::availableStockMessage>(), child<&T::soldOutStockMessage>(), child<&T::stockStill>(),
    child<&T::stockForSale>(), child<&T::stockAvailable>(), child<&T::stockBubble>())
DESCRIBE(GoodieShopItem,
    inject<&T::babel, &T::playerDataModel, &T::segmentationManager>(),
    property<&T::colors, &T::progressSkinCoin, &T::progressSkinGem, &T::defaultBevelSkin, &T::grounds>(),
    child<&T::description>("name"), child<&T::contentImage>("picture"), child<&T::field>(), child<&T::infoLabel>(),
    child<&T::soldOutImage>(), child<&T::sold>(), child<&T::price>(), child<&T::progressBar>("ProgressBar"),
    child<&T::shopBubble>("badge"), child<&T::stockMessage>("stock"))

// ---- the badge ----

void ShopBubble::SetNewShopBubble() {
    Show(ToLower(babel->GetText("new")), ImagesEnum::Gift, EKelmoColor::GoldText, EKelmoColor::GoldPrimary);
}

// White is too faint on the lighter colours of these families.
void ShopBubble::SetSoonShopBubble() {
    Show(babel->GetText("soon"), ImagesEnum::CalendarIcon, EKelmoColor::TonesWHITE, EKelmoColor::KelmoMDPrimary);
}

void ShopBubble::SetAlmostOutShopBubble() {
    Show(babel->GetText("almost out"), ImagesEnum::Speed, EKelmoColor::TonesWHITE, EKelmoColor::CherryRedPrimary);
}

void ShopBubble::Show(const std::string& text, ImagesEnum icon, EKelmoColor ink, EKelmoColor ground) {
    node->SetActive(true);
    node->Get<Picture>()->color = (*colors)[ground];
    title->text = text;
    title->color = (*colors)[ink];
    imageReference->SetImage(icon);
    imageReference->Graphic()->color = IconColor(imageReference->Graphic()->sprite, title->color);
    shimmer->SetActive(icon == ImagesEnum::Gift);
}

// ---- the stock ----

void StockMessage::SetStockMessage(const GoodieShopItemModel& goodie) {
    const int stock = goodie.available_batch_stock.value_or(0);
    availableStockMessage->SetActive(stock > 0);
    soldOutStockMessage->SetActive(stock <= 0);
    stockAvailable->text = std::to_string(stock);
    const bool isPlenty = stock > GoodieShopItemModel::almostFinishedStock;
    SetStillForSaleStockMessage((*colors)[isPlenty ? EKelmoColor::KelmoMDDark : EKelmoColor::CherryRedPrimary]);
}

void StockMessage::SetStillForSaleStockMessage(Color color) {
    stockStill->color = stockForSale->color = stockBubble->color = color;
}

// ---- the tile ----

void GoodieShopItem::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void GoodieShopItem::ApplyModel(const Ref<GoodieShopItemModel>& goodie, std::size_t index) {
    model = goodie;
    showGem = goodie->IsPhysical() && playerDataModel->gems_enabled;
    node->name = goodie->id;
    description->text = goodie->title;
    field->color = grounds[index % grounds.size()];
    price->Show(FormatText("{0}", goodie->cost), showGem);
    infoLabel->SetActive(!goodie->IsPhysical() && goodie->can_order);
    stockMessage->node->SetActive(goodie->IsPhysical() && goodie->available_batch_stock);
    stockMessage->SetStockMessage(*goodie);
    ShowWhetherSoldOut();
    SetShopBubble();
    RefreshItemBuyState();
    UpdateContent();
}

void GoodieShopItem::OnVisibleChange(bool isVisible) {
    visible = isVisible;
    UpdateContent();
}

void GoodieShopItem::UpdateContent() {
    if (model && visible) contentImage->ApplyModel(model->image_url);
}

static Ref<SkinModel> SoldOutSkin(const KelmoColors& colors, SegmentsEnum segment) {
    const auto skin = Make<SkinModel>();
    skin->primary = skin->primary_dark = skin->button = skin->button_down = skin->bevel =
        colors[segment == SegmentsEnum::senior   ? EKelmoColor::KelmoSRDark66
               : segment == SegmentsEnum::medior ? EKelmoColor::KelmoMDDark66
                                                 : EKelmoColor::KelmoJRDark66];
    return skin;
}

void GoodieShopItem::ShowWhetherSoldOut() {
    const bool isSoldOut = model->IsSoldOut();
    soldOutImage->SetActive(isSoldOut);
    sold->SetActive(isSoldOut);
    field->node->SetActive(!isSoldOut);
    price->node->SetActive(!isSoldOut);
    description->color = (*colors)[isSoldOut ? EKelmoColor::TonesWHITE : EKelmoColor::KelmoJRDark];
    BevelSkinner& skinner = *node->Get<BevelSkinner>();
    if (isSoldOut)
        skinner.ApplyModel(SoldOutSkin(*colors, segmentationManager->GetCurrentSegmentation()));
    else
        segmentationManager->ApplySegmentToBevelSkinner(skinner, defaultBevelSkin);
}

void GoodieShopItem::SetShopBubble() {
    shopBubble->node->SetActive(false);
    if (!model->IsPhysical() || model->available_batch_stock.value_or(0) <= 0) return;
    if (model->is_new_batch) return shopBubble->SetNewShopBubble();
    if (model->days_to_next_order > 0) return shopBubble->SetSoonShopBubble();
    if (model->available_batch_stock <= GoodieShopItemModel::almostFinishedStock) shopBubble->SetAlmostOutShopBubble();
}

void GoodieShopItem::RefreshItemBuyState() {
    if (model) SetProgressBar(*model);
}

void GoodieShopItem::SetProgressBar(const GoodieShopItemModel& goodie) {
    const SkinModel& skin = showGem ? *progressSkinGem : *progressSkinCoin;
    progressBar->ApplyModel({.progress = goodie.progress / 100}, skin.panel, skin.bevel);  // an empty one looks empty
    progressBar->node->SetActive(goodie.progress < 100 && !goodie.IsSoldOut());
}

void GoodieShopItem::WhenClicked() {
    const auto modal = Make<ModalGoodieModel>();
    modal->header = model->title;
    modal->content = model->description;
    modal->image_url = model->image_url;
    modal->isGem = showGem;
    modal->costs = static_cast<int>(std::nearbyint(model->cost));
    if (model->progress > 99 && !model->IsSoldOut())
        modal->content += "\n\n" + (showGem ? babel->GetText("You have enough gems! Buy this goodie on the website!")
                                            : babel->GetText("You have enough coins! Buy this goodie on the website!"));
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(ModalGoodieModel::Type, modal));
}

}  // namespace Kelmo
