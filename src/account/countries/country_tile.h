// One country to choose.
#pragma once

#include "account/countries/country_tile_model_list.h"
#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

class CountryTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<CountryTileModel>&);
    Event<const Ref<CountryTileModel>&> tapped;

private:
    void AfterAwake() override;
    void ApplyVisuals();
    void StayDown(bool);

    Ref<SkinModel> skin, selectedSkin;
    Ref<Picture> ground, flag;
    Ref<Text> countryName, greeting;
    Ref<Node> chosen;
    Ref<CountryTileModel> model;
};

}  // namespace Kelmo
