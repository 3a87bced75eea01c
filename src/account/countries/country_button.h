// Shows in which country the app believes itself to be, and leads to the choice of another one.
#pragma once

#include "account/countries/country_tile_model_list.h"
#include "core/behaviour_v2.h"
#include "core/i18n/locale_manager.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class CountryButton : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    Ref<ILocaleManager> localeManager;
    Ref<CountryTileModelList> countries;
    Ref<Picture> flag;
};

}  // namespace Kelmo
