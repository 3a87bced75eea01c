// What draws a child's eye to more: banners, the campaign of the season, and features that open with its level. All
// are in content/LANGUAGE/home.json.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature PromotionsFeature();

bool IsFeatureOpen(const Visit&, const Account&, const std::string& code);  // "splash-battle"

}  // namespace Backend
