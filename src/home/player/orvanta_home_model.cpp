#include "home/player/orvanta_home_model.h"

namespace Kelmo {

DESCRIBE(BannerTileModel, json<&T::id, &T::type, &T::href, &T::href_type, &T::title, &T::image_url>())
DESCRIBE(EmptyHomeModel, json<&T::title, &T::body, &T::image_url>())
DESCRIBE(Dictavo, json<&T::show_provider_nag_screen>())
DESCRIBE(OrvantaHomeModel, singleton(), json<&T::empty_home, &T::banners, &T::dictavo>())

void OrvantaHomeModel::Reset() {
    goal = nullptr;
    weekend_streak = nullptr;
    banners.clear();
}

}  // namespace Kelmo
