// The shop tab: avatars to buy, and the goodies of content/LANGUAGE/shop.json, which can only be looked at.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ShopFeature();

}  // namespace Backend
