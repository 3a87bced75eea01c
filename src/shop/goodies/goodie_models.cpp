#include "shop/goodies/goodie_models.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(GoodieShopItemModel,
    json<&T::id, &T::type, &T::title, &T::description, &T::image_url, &T::cta_buy, &T::web_url, &T::cost>(),
    json<&T::progress, &T::can_order, &T::is_new_batch, &T::locked>(),
    json<&T::available_batch_stock, &T::almost_out_stock, &T::days_to_next_order>())
DESCRIBE(ComingSoonItemModel, json<&T::title, &T::cost, &T::image_url, &T::available_timestamp>())
DESCRIBE(GoodiesShopManager, json<&T::goodies>(), tells<&T::ProvideSpec>())
DESCRIBE(DigitalGoodies, extends<GoodiesShopManager>(), tells<&T::ProvideSpec>())
DESCRIBE(PhysicalGoodiesShopManager,
    extends<GoodiesShopManager>(), json<&T::upcoming_goodies>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo
