// A number of coins.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

class GenericCoinsCounter : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& coins, const std::string& skin_code = {});
    const Ref<Text>& TxtCoins() const { return txtCoins; }  // there may be none

    Ref<Picture> coinIcon;

private:
    Ref<SkinSetData> skinSet;
    Ref<Text> txtCoins;
};

}  // namespace Kelmo
