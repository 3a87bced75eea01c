// The small badge of the child's level on a bar that shows how far it is to the next one.
#pragma once

#include "home/player/player_data_model.h"
#include "ui/skins/segmentation.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo::App::XPSystem {

class XPBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel();

private:
    void OnEnabled() override { ApplyModel(); }
    void PlayerDataUpdated() { ApplyModel(); }

    Ref<PlayerDataModel> playerData;
    Ref<ISegmentationProvider> segmentation;
    Ref<SkinModel> skinModel;
    std::vector<ColorSegment> colorSet;
    Ref<XPIcon> icon;
    Ref<TheProgressBar> bar;
};

}  // namespace Kelmo::App::XPSystem
