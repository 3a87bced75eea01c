// What draws a child's eye to more: banners, the campaign of the season, and features that open with its level. All
// are in content/LANGUAGE/home.json.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature PromotionsFeature();

bool IsFeatureOpen(Visit&, const Account&, const std::string& code);  // "splash-battle"
void PushFeatures(Visit&, const Account&);                            // to its apps, when one has opened

// Event: a feature is still above the child's level. Its own rules may open it all the same.
struct FeatureAsked {
    const Account& child;
    const std::string& code;
    bool& isOpen;
};

}  // namespace Backend
