// Crafts, presents and good causes. The app only shows them: they are ordered on the website.
#pragma once

#include "net/data/data_spec.h"

namespace Kelmo {

class GoodieShopItemModel : public Object {
    DESCRIBED
public:
    static constexpr int almostFinishedStock = 25;

    bool IsPhysical() const { return !type.empty(); }  // it has a stock, and may cost gems
    bool IsSoldOut() const { return IsPhysical() && available_batch_stock == 0; }

    std::string id, type, title, description, image_url, cta_buy, web_url;
    float cost = 0;
    float progress = 0;  // towards it, up to 100
    bool can_order = false, is_new_batch = false, locked = false;
    std::optional<int> available_batch_stock;  // nothing as long as nobody can order it
    int almost_out_stock = 0, days_to_next_order = 0;
};

class ComingSoonItemModel : public Object {
    DESCRIBED
public:
    std::string title, cost, image_url;
    double available_timestamp = 0;  // seconds since 1970
};

class GoodiesShopManager : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "GiftShopList";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    std::vector<Ref<GoodieShopItemModel>> goodies;
};

class DigitalGoodies : public GoodiesShopManager {
    DESCRIBED
public:
    static constexpr const char* Type = "DigitalList";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
};

class PhysicalGoodiesShopManager : public GoodiesShopManager {
    DESCRIBED
public:
    static constexpr const char* Type = "ShopPage";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    std::vector<Ref<ComingSoonItemModel>> upcoming_goodies;
};

}  // namespace Kelmo
