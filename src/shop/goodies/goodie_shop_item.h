// A goodie's tile: its price, how near the child is to it, and how many are left.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "core/i18n/babel.h"
#include "core/utilities/e_kelmo_color.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/player/player_data_model.h"
#include "shop/goodies/goodie_modals.h"
#include "shop/goodies/goodie_models.h"
#include "ui/images/content_image.h"
#include "ui/images/image_reference.h"
#include "ui/images/images_enum.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_model.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

class ShopBubble : public BehaviourV2 {  // the badge on its corner
    DESCRIBED
public:
    void SetNewShopBubble();
    void SetSoonShopBubble();
    void SetAlmostOutShopBubble();

private:
    void Show(const std::string& text, ImagesEnum icon, EKelmoColor ink, EKelmoColor ground);

    Ref<Babel> babel;
    Ref<KelmoColors> colors;
    Ref<ImageReference> imageReference;
    Ref<Text> title;
    Ref<Node> shimmer;
};

class StockMessage : public BehaviourV2 {
    DESCRIBED
public:
    void SetStockMessage(const GoodieShopItemModel&);

private:
    void SetStillForSaleStockMessage(Color);

    Ref<KelmoColors> colors;
    Ref<Node> availableStockMessage, soldOutStockMessage;
    Ref<Text> stockStill, stockForSale, stockAvailable;
    Ref<Picture> stockBubble;
};

class GoodieShopItem : public BehaviourV2, public IVisibility {
    DESCRIBED
public:
    void ApplyModel(const Ref<GoodieShopItemModel>&, std::size_t index);  // whatever it has shown before
    void OnVisibleChange(bool) override;  // its picture is loaded only while it is in sight
    void RefreshItemBuyState();
    void SetProgressBar(const GoodieShopItemModel&);
    void WhenClicked();

private:
    void AfterAwake() override;
    void UpdateContent();
    void ShowWhetherSoldOut();
    void SetShopBubble();

    Ref<Babel> babel;
    Ref<PlayerDataModel> playerDataModel;
    Ref<ISegmentationProvider> segmentationManager;
    Ref<KelmoColors> colors;
    Ref<SkinModel> progressSkinCoin, progressSkinGem;
    std::vector<ColorSegment> defaultBevelSkin;
    std::vector<Color> grounds;  // in turn

    Ref<Text> description;
    Ref<ContentImage> contentImage;
    Ref<Picture> field;
    Ref<Node> infoLabel, soldOutImage, sold;
    Ref<GoodiePrice> price;
    Ref<TheProgressBar> progressBar;
    Ref<ShopBubble> shopBubble;
    Ref<StockMessage> stockMessage;

    Ref<GoodieShopItemModel> model;
    bool visible = false, showGem = false;
};

}  // namespace Kelmo
