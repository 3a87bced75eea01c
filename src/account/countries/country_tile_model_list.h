// The countries to choose from, each in its own language: the asset "country_tiles".
#pragma once

#include "core/i18n/locale.h"
#include "engine/drawing/color.h"
#include "engine/scene/assets.h"
#include "engine/scene/geometry.h"

namespace Kelmo {

class CountryTileModel : public Object {
    DESCRIBED
public:
    std::string country_code;  // "nl-NL"
    KelmoLocale Locale;        // the same
    std::string name, greeting;
    std::string flag;  // a picture of the country,
    Color ground;      // and what is behind it
    std::string header_title_firsttime, header_title;  // of the screen, as long as the country is chosen
    std::string cta_text_firsttime, cta_text;
    bool enabled = false, always_enabled = false;  // shown when either is set

    bool selected = false;  // these two are the screen's
    Vec3 spriteRotation;
};

class CountryTileModelList : public Asset {
    DESCRIBED
public:
    Ref<CountryTileModel> SelectByLocale(const KelmoLocale&) const;  // null when there is none
    std::vector<Ref<CountryTileModel>> SortAsFirst(const KelmoLocale&);

    std::vector<Ref<CountryTileModel>> countries;

private:
    void OnLoaded(Assets&) override;
};

}  // namespace Kelmo
