// A coin and an amount, on a pill that is as wide as they are.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::CardMission {

class CoinsPill : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(std::string text, const std::string& skin_code = {});  // a skin colours the amount

    Ref<Picture> coinIcon;
    Ref<Text> coinText;

private:
    Ref<SkinSetData> skinSet;
};

}  // namespace Kelmo::App::CardMission
